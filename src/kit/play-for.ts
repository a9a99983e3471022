import type { Cancel } from "../base/clock";
import { clamp } from "../base/numbers";

/** Calls back in each frame with the elapsed share of the time, and finally with 1. */
export function playFor(milliseconds: number, onFrame: (share: number) => void): Cancel {
  const start = performance.now();
  let request = requestAnimationFrame(function next(now) {
    const share = clamp((now - start) / milliseconds, 0, 1);
    if (share < 1) request = requestAnimationFrame(next);
    onFrame(share);
  });
  return () => cancelAnimationFrame(request);
}
