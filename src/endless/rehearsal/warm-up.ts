import type { GameServices } from "../../classic/game-services";
import { untilCalm } from "../../kit/until-calm";
import { recordPictures } from "../../puzzle/canvas/board/wipe-particle-picture";

/** What celebrates a best, a round, or the end of a game. */
const celebrations = [
  "best_score/best_score",
  "yuancaidai",
  "ranking",
  "progress_bar_box_reward",
  "celebrate",
].map((name) => `assets/lottie/${name}.json`);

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
