import { type Clock, pause } from "./clock";
import { turn } from "./frames";

// In milliseconds.
const calm = 1000;
/** A player who has just opened the game is about to touch it. */
const firstLook = 3000;

const touches = ["pointerdown", "pointermove", "pointerup", "pointercancel"];

/** Resolves when the player hasn't touched the screen for a while; `undefined` if they already haven't. */
let busy: Promise<void> | undefined;
let isFollowed = false;
let isTouched = false;
/** Set also while the finger rests on a piece without moving. */
let isFingerDown = false;

/** Resolves when the player hasn't touched the screen for a while. Waiting callers continue one after another. */
export async function untilCalm(clock: Clock): Promise<void> {
  if (!isFollowed) follow(clock);
  while (busy) {
    await busy;
    await turn();
  }
}

/** Resolves when no finger is down, and what its tap started is done. */
export async function untilLetGo(): Promise<void> {
  while (isFingerDown) await turn();
}

function follow(clock: Clock): void {
  isFollowed = true;
  const note = ({ type }: Pick<Event, "type">) => {
    isTouched = true;
    if (type !== "pointermove") isFingerDown = type === "pointerdown";
    busy ??= untilResting(clock);
  };
  for (const type of touches) window.addEventListener(type, note, { capture: true });
  busy = pause(clock, firstLook).then(() => untilResting(clock));
}

async function untilResting(clock: Clock): Promise<void> {
  while (isTouched || isFingerDown) {
    isTouched = false;
    await pause(clock, calm);
  }
  busy = undefined;
}
