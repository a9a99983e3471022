import { cubicBezier, type Easing, linear } from "../base/easing";
import { lerp } from "../base/numbers";
import type { Key, Property } from "./lottie-format";

/** Returns the values of a property at a frame. The array is only valid until the next call. */
export type Track = (frame: number) => readonly number[];

export function readTrack({ k }: Property): Track {
  if (typeof k === "number") return () => [k];
  if (!isKeys(k)) return () => k;

  const easings = k.map(easingOf);
  const now = [...(k[0]?.s ?? [])];
  /** How many keys are before the last requested frame: the next frame is usually close to it. */
  let passed = 0;
  const isPassed = (key: Key | undefined, frame: number) => key !== undefined && key.t <= frame;
  return (frame) => {
    while (isPassed(k[passed], frame)) passed++;
    while (passed > 0 && !isPassed(k[passed - 1], frame)) passed--;
    const from = k[Math.max(passed - 1, 0)];
    const to = k[passed] ?? from;
    if (!from || !to) return now;
    const share = from === to ? 0 : (easings[passed - 1]?.((frame - from.t) / (to.t - from.t)) ?? 0);
    for (let index = 0; index < now.length; index++) {
      now[index] = lerp(from.s[index] ?? 0, to.s[index] ?? 0, share);
    }
    return now;
  };
}

/** For properties with a single value. */
export const first = (track: Track, frame: number): number => track(frame)[0] ?? 0;

export const isFixed = ({ k }: Property): boolean => typeof k === "number" || !isKeys(k);

const isKeys = (k: number[] | Key[]): k is Key[] => typeof k[0] === "object";

function easingOf({ o, i, h }: Key): Easing {
  if (h) return () => 0;
  return o && i ? cubicBezier(o.x, o.y, i.x, i.y) : linear;
}
