import { type Clock, pause } from "../base/clock";

/** In milliseconds. */
const calm = 1000;

const touches = ["pointerdown", "pointermove", "pointerup", "pointercancel"];

/** Until the player's hand has rested for a while. Nothing once it has. */
let unrest: Promise<void> | undefined;
let isFollowed = false;
let isTouched = false;
/** It may rest on the glass with a piece. */
let isFingerDown = false;

/** Resolves when nobody touches the screen, nor has for a while. */
export async function untilCalm(clock: Clock): Promise<void> {
  if (!isFollowed) follow(clock);
  await unrest;
}

function follow(clock: Clock): void {
  isFollowed = true;
  const note = ({ type }: Pick<Event, "type">) => {
    isTouched = true;
    if (type !== "pointermove") isFingerDown = type === "pointerdown";
    unrest ??= untilRest(clock);
  };
  for (const type of touches) window.addEventListener(type, note, { capture: true });
  // What has been until now is unknown.
  note({ type: "pointermove" });
}

async function untilRest(clock: Clock): Promise<void> {
  while (isTouched || isFingerDown) {
    isTouched = false;
    await pause(clock, calm);
  }
  unrest = undefined;
}
