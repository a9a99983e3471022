import { parse } from "valibot";
import { casualServices } from "./casual-game-services";
import { casualEventConfig } from "./rules/casual-event-config";

/** Loads the pictures of the next level if they are missing: on a new phone, or if loading them has failed before. */
export async function fetchCurrentPack(): Promise<void> {
  const { levels, loadList, assets } = casualServices();
  await levels.ensureInitialized();
  const { candidates } = parse(casualEventConfig, await loadList(levels.catalogue));
  const id = candidates[levels.curCasualIndex];
  if (id) await assets.checkBjAsset(id.replace("jigsaw_", "level_"));
}
