/*
 * Makes the zip packs that two JSON lists name, and hands them out both from the development
 * server and into the finished build. Both routes ask for a pack's file by its entry in the list:
 * a file kept on disk under that id is used as it is, and otherwise the pack is made, compared
 * with its id and stored.
 */
import { copyFileSync, createReadStream, existsSync, mkdirSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import type { Plugin } from "vite";
import activities from "../src/activity/activity-packs.json" with { type: "json" };
import levels from "../src/jigsaw/asset-packs.json" with { type: "json" };

/** Packs from earlier builds. Their names depend on their content. */
const kept = ".cache/packs";

/** All packs that the game downloads, with their folder on the server. */
const packs = [
  ...levels.asset.map(({ f, uuid }) => ({
    folder: "block_jigsaw",
    id: uuid,
    // The import waits until a pack has to be made, so a build that finds its packs on disk never
    // loads the drawing code.
    make: async () => (await import("../art/levels/make-packs.mjs")).makePackApart(f),
  })),
  ...Object.entries(activities).map(([activity, { id }]) => ({
    folder: "activity",
    id,
    make: async () => (await import("../art/plants/packs.mjs")).makePack(activity),
  })),
];

type Pack = (typeof packs)[number];

export const packFolders = [...new Set(packs.map(({ folder }) => folder))];

/** Adds the picture packs to the built game, and serves them during development. */
export const contentPacks = (): Plugin => ({
  name: "content-packs",
  configureServer({ middlewares }) {
    middlewares.use(async ({ url }, response, next) => {
      // The slash between folder and id arrives encoded, as in /activity%2Fa1.zip for the id a1.
      // Comparing only the start lets a query follow.
      const pack = packs.find(({ folder, id }) => url?.startsWith(`/${folder}%2F${id}.zip`));
      if (pack) createReadStream(await fileOf(pack)).pipe(response);
      else next();
    });
  },
  async writeBundle({ dir = "dist" }) {
    const copy = async (pack: Pack) => {
      mkdirSync(join(dir, pack.folder), { recursive: true });
      copyFileSync(await fileOf(pack), join(dir, pack.folder, `${pack.id}.zip`));
    };
    await Promise.all(packs.map(copy));
  },
});

async function fileOf({ id, make }: Pack): Promise<string> {
  const file = join(kept, `${id}.zip`);
  if (existsSync(file)) return file;
  const { uuid, bytes } = await make();
  // This comes before the write, so a pack whose id doesn't fit is never kept under the wrong
  // name.
  if (uuid !== id)
    throw new Error(`The pictures of pack ${id} have changed: run npm run art to update the list of packs`);
  mkdirSync(kept, { recursive: true });
  writeFileSync(file, bytes);
  return file;
}
