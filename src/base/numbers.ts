export const clamp = (value: number, low: number, high: number): number =>
  Math.min(Math.max(value, low), high);

export const lerp = (from: number, to: number, share: number): number => from + (to - from) * share;

/** Rounds halves away from zero: −0.5 gives −1, where Math.round gives −0. */
export const roundHalfAwayFromZero = (value: number): number =>
  Math.sign(value) * Math.round(Math.abs(value));
