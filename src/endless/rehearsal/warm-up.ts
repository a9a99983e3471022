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
  rehearsal ??= import("./rehearse").then(({ rehearse }) => rehearse(services));
  const wasCalm = await rehearsal;
  if (!isFirst || !wasCalm) await untilCalm(services.clock);
  await services.pictures.preCacheList(Object.values(recordPictures));
  for (const path of celebrations) await services.animations.preCache(path);
}
