import type { GameServices } from "../../classic/game-services";
import { untilCalm } from "../../kit/until-calm";
import { recordPictures } from "../../puzzle/canvas/board/wipe-particle-picture";

let rehearsal: Promise<boolean> | undefined;

/**
 * Makes a player's first moves smooth, in whichever game they can begin now: once is enough for all that follow. What may
 * celebrate there comes when it's calm. Each game names its own, for they take megabytes.
 */
export async function warmUp(services: GameServices, celebrations: readonly string[]): Promise<void> {
  const isFirst = !rehearsal;
  rehearsal ??= rehearseUntilTouched(services);
  const wasCalm = await rehearsal;
  if (!isFirst || !wasCalm) await untilCalm(services.clock);
  await services.pictures.preCacheList(Object.values(recordPictures));
  for (const path of celebrations) await services.animations.preCache(path);
}

/** The player may be faster than its code. */
async function rehearseUntilTouched(services: GameServices): Promise<boolean> {
  const touched = new AbortController();
  const { signal } = touched;
  window.addEventListener("pointerdown", () => touched.abort(), { capture: true, signal });
  const { rehearse } = await import("./rehearse");
  if (!signal.aborted) await rehearse(services, signal);
  const wasCalm = !signal.aborted;
  touched.abort();
  return wasCalm;
}
