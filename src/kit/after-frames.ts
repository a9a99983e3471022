import type { Cancel } from "../base/clock";

/**
 * Leaves something to a later frame, because the next ones have enough to do. Where frames are slow, what waits for some
 * milliseconds instead comes all at once.
 */
export function afterFrames(frames: number, act: () => void): Cancel {
  let left = frames;
  let request = requestAnimationFrame(function next() {
    left -= 1;
    if (left > 0) request = requestAnimationFrame(next);
    else act();
  });
  return () => cancelAnimationFrame(request);
}

export const pauseFrames = (frames: number): Promise<void> =>
  new Promise((resolve) => afterFrames(frames, resolve));
