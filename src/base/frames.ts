import type { Cancel } from "./clock";

type Drawing = (now: number) => void;

const drawings = new Set<Drawing>();
/** Work that waits for a frame, in order. */
const work = new Set<() => void>();
let isAsked = false;
/** So many frames are left to what the last piece of work has changed. */
let rest = 0;
let isHidden = false;

/** Runs the drawing once, in the next frame. */
export function drawNext(drawing: Drawing): Cancel {
  drawings.add(drawing);
  ask();
  return () => drawings.delete(drawing);
}

/**
 * Runs a piece of work in a frame that has time for it. Each piece takes three frames: it runs in one, after the
 * drawing, the next one draws what it has changed, and the third stores it. Pieces run in the order in which they were
 * added, so callers needn't know about each other.
 */
export function later(act: () => void): Cancel {
  // The current frame is busy: it is the one that has added this.
  if (work.size === 0) rest = 1;
  work.add(act);
  if (isHidden) hurry();
  else ask();
  return () => work.delete(act);
}

/** Runs the result of a touch before all other waiting work: the player is looking at it. */
export function next(act: () => void): void {
  const others = [...work];
  work.clear();
  later(act);
  for (const other of others) work.add(other);
}

/** Lets an async function continue in a later frame. Its page may have been closed meanwhile. */
export const turn = (): Promise<void> => new Promise(later);

/** Runs a waiting piece of work now, for callers that can't wait any longer. */
export function atOnce(act: () => void): void {
  if (work.delete(act)) act();
}

/** A hidden page gets no frames and may never be shown again, so all waiting work runs at once. */
export function setHidden(isNowHidden: boolean): void {
  isHidden = isNowHidden;
  if (isHidden) hurry();
}

function hurry(): void {
  for (const act of work) queueMicrotask(() => atOnce(act));
}

function ask(): void {
  if (!isAsked) requestAnimationFrame(frame);
  isAsked = true;
}

function frame(now: number): void {
  isAsked = false;
  const due = [...drawings];
  drawings.clear();
  for (const draw of due) draw(now);
  const [first] = work;
  if (!first) return;
  ask();
  if (rest > 0) rest -= 1;
  else {
    rest = 2;
    atOnce(first);
  }
}
