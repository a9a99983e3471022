import { cubicBezier, type Easing, linear } from "../base/easing";
import { lerp } from "../base/numbers";
import type { Key, Property } from "./lottie-format";

/** The numbers of a property at a frame. The array is only good until the next call. */
export type Track = (frame: number) => readonly number[];

export function readTrack({ k }: Property): Track {
  if (typeof k === "number") return () => [k];
  if (!isKeys(k)) return () => k;

  const keys = k.map((key) => ({ ...key, ease: easingOf(key) }));
  const now = [...(k[0]?.s ?? [])];
  return (frame) => {
    const next = keys.findIndex((key) => key.t > frame);
    const from = keys.at(next < 0 ? -1 : Math.max(next - 1, 0));
    const to = next > 0 ? keys[next] : from;
    if (!from || !to) return now;
    const share = from === to ? 0 : from.ease((frame - from.t) / (to.t - from.t));
    for (let index = 0; index < now.length; index++) {
      now[index] = lerp(from.s[index] ?? 0, to.s[index] ?? 0, share);
    }
    return now;
  };
}

export const isFixed = ({ k }: Property): boolean => typeof k === "number" || !isKeys(k);

const isKeys = (k: number[] | Key[]): k is Key[] => typeof k[0] === "object";

function easingOf({ o, i, h }: Key): Easing {
  if (h) return () => 0;
  return o && i ? cubicBezier(o.x, o.y, i.x, i.y) : linear;
}
