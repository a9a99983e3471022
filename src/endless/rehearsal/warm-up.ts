import { type Clock, pause } from "../../base/clock";
import type { GameServices } from "../../classic/game-services";
import { recordPictures } from "../../puzzle/canvas/board/wipe-particle-picture";

/** What celebrates a best, a round, or the end of a game. */
const celebrations = [
  "best_score/best_score",
  "yuancaidai",
  "ranking",
  "progress_bar_box_reward",
  "celebrate",
].map((name) => `assets/lottie/${name}.json`);

/** In milliseconds. */
const calm = 1000;

let hasBegun = false;

/** Makes a player's first moves smooth, in whichever game they can begin now. Once is enough for all that follow. */
export async function warmUp(services: GameServices): Promise<void> {
  if (hasBegun) return;
  hasBegun = true;
  const { rehearse } = await import("./rehearse");
  if (!(await rehearse(services))) await untilCalm(services.clock);
  await services.pictures.preCacheList(Object.values(recordPictures));
  for (const path of celebrations) await services.animations.preCache(path);
}

/** Resolves when nobody has touched the screen for a while. */
async function untilCalm(clock: Clock): Promise<void> {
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
