/*
 * Turns the drawn levels into the files that the game loads, but only when the sources have
 * changed. renderLevels compares a hash of this folder with the one in the ledger and stops if
 * they match. Otherwise it empties the output folders, writes the level lists and the included
 * pictures, and then has workers make the packs, of which it records only the id and size.
 */
import { createHash } from "node:crypto";
import { copyFile, mkdir, readdir, readFile, rm, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { digitGrids } from "./grids.mjs";
import { makePackApart } from "./make-packs.mjs";
import { packagedPictures, packRanges } from "./packs.mjs";
import { makeAllLevels } from "./workshop.mjs";

/** Contains the hash of the sources of the committed levels. */
const LEDGER = "rendered.txt";
/** The licence of the icons, which is published with the pictures. */
const LICENSE = "license.txt";

async function makeTexts() {
  const levels = await makeAllLevels();
  const pictureLevels = levels.map(({ level }) => `jigsaw_${level.id}`);
  // Three grids follow each picture level in local_v3: the level at index 2 is followed by grids 6
  // to 8.
  const grids = digitGrids(3 * levels.length);
  return {
    local_v3: {
      name: "local_v3",
      candidates: pictureLevels.flatMap((id, index) => [id, ...grids.slice(3 * index, 3 * index + 3)]),
      level_step: [1, 4],
    },
    local_v4: { name: "local_v4", candidates: pictureLevels, level_step: [1, 1], need_group: false },
    block_jigsaw_configs: levels.map(({ level }) => level),
    override_block_jigsaw_configs: levels.flatMap(({ largeLevel }) => largeLevel ?? []),
  };
}

/** The hash of all sources of the levels. */
async function hashSources(folder) {
  const hash = createHash("sha256");
  // The ledger is left out because it stores this hash, so writing it would change the next
  // result.
  const sources = (await readdir(folder)).filter((name) => /\.(mjs|txt)$/.test(name) && name !== LEDGER);
  // The order in which a folder is read may differ between systems, and the hash depends on the
  // order.
  for (const name of sources.sort()) hash.update(await readFile(join(folder, name)));
  return hash.digest("hex").slice(0, 16);
}

/** Writes the level lists, the pictures that are included in the game, and the list of packs with all others. */
export async function renderLevels({ outputFolder, packList, log }) {
  const ledger = join(import.meta.dirname, LEDGER);
  const hash = await hashSources(import.meta.dirname);
  // A missing ledger reads as an empty text, which never equals a hash, so everything is rendered.
  if (hash === (await readFile(ledger, "utf8").catch(() => "")).trim()) return;

  const texts = join(outputFolder, "levels");
  const pictures = join(outputFolder, "images", "levels");
  for (const folder of [texts, pictures]) {
    await rm(folder, { recursive: true, force: true });
    await mkdir(folder, { recursive: true });
  }
  for (const [name, value] of Object.entries(await makeTexts())) {
    await writeFile(join(texts, `${name}.json`), JSON.stringify(value));
  }
  await copyFile(join(import.meta.dirname, LICENSE), join(pictures, LICENSE));
  for (const [name, bytes] of Object.entries(packagedPictures()))
    await writeFile(join(pictures, name), bytes);
  // The packs are made side by side, yet Promise.all keeps the entries in the order of packRanges.
  const asset = await Promise.all(
    packRanges.map(async ([f, t]) => {
      const { uuid, bytes } = await makePackApart(f);
      return { f, t, uuid, length: bytes.length };
    }),
  );
  await writeFile(packList, `${JSON.stringify({ asset }, null, 2)}\n`);
  // Written last, so that a run that fails earlier leaves the old hash and the next run starts
  // again.
  await writeFile(ledger, `${hash}\n`);
  log("Levels, their pictures and the list of their packs");
}
