import { untilCalm } from "../base/until-calm";
import { recordPictures } from "../puzzle/canvas/board/wipe-particle-picture";
import type { GameServices } from "./game-services";

/** Loads the celebrations that a game may show. They take megabytes, so this waits until the player isn't busy. */
export async function fetchCelebrations(
  { clock, pictures, animations }: GameServices,
  paths: readonly string[],
): Promise<void> {
  await untilCalm(clock);
  await pictures.preCacheList(Object.values(recordPictures));
  for (const path of paths) {
    await untilCalm(clock);
    await animations.preCache(path);
  }
}
