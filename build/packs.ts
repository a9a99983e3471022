import { copyFileSync, createReadStream, existsSync, mkdirSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import type { Plugin } from "vite";
import packList from "../src/jigsaw/asset-packs.json" with { type: "json" };

const { asset } = packList;

/** Packs that were made before: their names tell what is in them. */
const kept = ".cache/packs";

/** The packs of pictures that the game downloads. They are served beside it, unless it names another site. */
export const packs = (): Plugin => ({
  name: "packs",
  configureServer({ middlewares }) {
    middlewares.use("/block_jigsaw%2F", async ({ url }, response, next) => {
      const pack = asset.find(({ uuid }) => url?.startsWith(`/${uuid}.zip`));
      if (pack) createReadStream(await make(pack)).pipe(response);
      else next();
    });
  },
  async writeBundle({ dir = "dist" }) {
    const folder = join(dir, "block_jigsaw");
    mkdirSync(folder, { recursive: true });
    for (const pack of asset) copyFileSync(await make(pack), join(folder, `${pack.uuid}.zip`));
  },
});

async function make({ f, t, uuid }: (typeof asset)[number]): Promise<string> {
  const file = join(kept, `${uuid}.zip`);
  if (existsSync(file)) return file;
  const { makePack } = await import("../art/levels/packs.mjs");
  const pack = makePack([f, t]);
  if (pack.uuid !== uuid)
    throw new Error(`Pictures ${f} to ${t} have changed: npm run art lists their pack anew`);
  mkdirSync(kept, { recursive: true });
  writeFileSync(file, pack.bytes);
  return file;
}
