import { parse } from "valibot";
import { casualServices } from "./casual-game-services";
import { casualEventConfig } from "./rules/casual-event-config";

/** The pictures of the level that comes next may be missing: on a new phone, or where they couldn't be loaded before. */
export async function fetchCurrentPack(): Promise<void> {
  const { levels, loadList, assets } = casualServices();
  await levels.ensureInitialized();
  const { candidates } = parse(casualEventConfig, await loadList(levels.catalogue));
  const id = candidates[levels.curCasualIndex];
  if (id) await assets.checkBjAsset(id.replace("jigsaw_", "level_"));
}
