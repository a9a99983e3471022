/** Maps the elapsed share of an animation's time, 0 to 1, to its progress. */
export type Easing = (share: number) => number;

/** The curve from (0, 0) to (1, 1) with these two control points; x1 and x2 are between 0 and 1. */
export function cubicBezier(x1: number, y1: number, x2: number, y2: number): Easing {
  const cx = 3 * x1;
  const bx = 3 * (x2 - x1) - cx;
  const ax = 1 - cx - bx;
  const cy = 3 * y1;
  const by = 3 * (y2 - y1) - cy;
  const ay = 1 - cy - by;

  return (share) => {
    if (share <= 0) return 0;
    if (share >= 1) return 1;
    // Newton's method finds the point at this x; if a step would leave the bracket, bisect instead.
    let low = 0;
    let high = 1;
    let at = share;
    for (let step = 0; step < 32; step++) {
      const miss = ((ax * at + bx) * at + cx) * at - share;
      if (Math.abs(miss) < 1e-7) break;
      if (miss < 0) low = at;
      else high = at;
      at -= miss / ((3 * ax * at + 2 * bx) * at + cx);
      if (!(at > low && at < high)) at = (low + high) / 2;
    }
    return ((ay * at + by) * at + cy) * at;
  };
}

export const linear: Easing = (share) => share;
export const ease = cubicBezier(0.25, 0.1, 0.25, 1);
export const easeIn = cubicBezier(0.42, 0, 1, 1);
export const easeOut = cubicBezier(0, 0, 0.58, 1);
export const easeInOutCubic = cubicBezier(0.645, 0.045, 0.355, 1);
export const easeInOutSine = cubicBezier(0.445, 0.05, 0.55, 0.95);
export const easeOutBack = cubicBezier(0.175, 0.885, 0.32, 1.275);
export const easeOutQuad = cubicBezier(0.25, 0.46, 0.45, 0.94);

/** Overshoots the end and swings around it, once per period. */
export const elasticOut =
  (period: number): Easing =>
  (share) => {
    if (share <= 0) return 0;
    if (share >= 1) return 1;
    return 2 ** (-10 * share) * Math.sin(((share - period / 4) * 2 * Math.PI) / period) + 1;
  };
