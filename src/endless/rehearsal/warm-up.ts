import type { GameServices } from "../../classic/game-services";
import { recordPictures } from "../../puzzle/canvas/board/wipe-particle-picture";

/** What celebrates a best, or the end of a game. */
const celebrations = ["best_score/best_score", "yuancaidai", "ranking", "celebrate"].map(
  (name) => `assets/lottie/${name}.json`,
);

let hasBegun = false;

/** Makes a player's first moves smooth, in whichever game they can begin now. Once is enough for all that follow. */
export async function warmUp(services: GameServices): Promise<void> {
  if (hasBegun) return;
  hasBegun = true;
  const { rehearse } = await import("./rehearse");
  await rehearse(services);
  await services.pictures.preCacheList(Object.values(recordPictures));
  for (const path of celebrations) await services.animations.preCache(path);
}
