import type { Cancel } from "./clock";

type Drawing = (now: number) => void;

const drawings = new Set<Drawing>();
/** What waits for a frame, in its order. */
const work = new Set<() => void>();
let isAsked = false;
/** The last frame has done some work, which this one shows. */
let showsWork = false;
let isHidden = false;

/** Calls back once, in the next frame. */
export function drawNext(drawing: Drawing): Cancel {
  drawings.add(drawing);
  ask();
  return () => drawings.delete(drawing);
}

/**
 * Leaves work to a frame that has time for it. Each piece has two frames: one does it, after it was drawn, and the next one
 * draws what it has changed. All goes in its order, so that nobody needs to know what else there is to do.
 */
export function later(act: () => void): Cancel {
  // The frame that is being made has enough to do: it has brought this.
  if (work.size === 0) showsWork = true;
  work.add(act);
  if (isHidden) hurry();
  else ask();
  return () => work.delete(act);
}

/** What a touch has done goes ahead of all else that waits: the player looks there. */
export function next(act: () => void): void {
  const others = [...work];
  work.clear();
  later(act);
  for (const other of others) work.add(other);
}

/** For functions that go on later. Meanwhile, their page may have been closed. */
export const turn = (): Promise<void> => new Promise(later);

/** Does what still waits: for those who can't wait any longer. */
export function atOnce(act: () => void): void {
  if (work.delete(act)) act();
}

/** A hidden page gets no frames, and may never be seen again: whatever waits there is done at once. */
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
  for (const drawing of due) drawing(now);
  const [first] = work;
  if (!first) return;
  ask();
  showsWork = !showsWork;
  if (showsWork) atOnce(first);
}
