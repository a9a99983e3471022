import { type Clock, pause } from "../base/clock";

/** In milliseconds. */
const calm = 1000;

/** Resolves when nobody has touched the screen for a while. */
export async function untilCalm(clock: Clock): Promise<void> {
  let isCalm = false;
  const touches = new AbortController();
  for (const type of ["pointerdown", "pointermove"]) {
    window.addEventListener(
      type,
      () => {
        isCalm = false;
      },
      { capture: true, signal: touches.signal },
    );
  }
  while (!isCalm) {
    isCalm = true;
    await pause(clock, calm);
  }
  touches.abort();
}
