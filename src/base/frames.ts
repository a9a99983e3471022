import type { Cancel } from "./clock";

/** Answers whether it has left something to the frame after it. */
type Drawing = (now: number) => boolean;

const drawings = new Set<Drawing>();
/** What waits for a frame, in its order. */
const work = new Set<() => void>();
let isAsked = false;
/** The last frame has left something to this one, if only to show what its work has changed. */
let isTaken = false;
let isHidden = false;

/** Called once, in the next frame. */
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
  if (work.size === 0) isTaken = true;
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
  const leavesMore = due.map((draw) => draw(now)).includes(true);
  const [first] = work;
  if (!first) return;
  ask();
  const isFree = !isTaken;
  isTaken = isFree || leavesMore;
  if (isFree) atOnce(first);
}
