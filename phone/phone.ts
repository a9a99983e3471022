import { buildGame } from "./build-game";
import { makeProject } from "./make-project";
import { gapsIn, type Platform, readSettings } from "./settings";

const game = ".cache/phone-game";

/** Builds the game, and creates or updates the phone project with it. */
export async function phone(platform: Platform): Promise<void> {
  const settings = readSettings(platform);
  await buildGame(game, settings);
  await makeProject(platform, game);
  for (const gap of gapsIn(settings)) console.warn(`Not set: ${gap}`);
}
