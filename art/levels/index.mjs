import { createHash } from "node:crypto";
import { mkdir, readdir, readFile, rm, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { digitGrids } from "./grids.mjs";
import { toLevel } from "./level.mjs";
import { makePack, packagedLevels, packRanges } from "./packs.mjs";
import { levelPictures } from "./pictures.mjs";
import { randomFor } from "./random.mjs";
import { resample } from "./resample.mjs";
import { silhouettes } from "./silhouettes.mjs";

/** Keeps the mark of what the committed levels were made from. */
const LEDGER = "rendered.txt";

/** The larger boards of the second list, by what is left when a level's number is divided by five. */
const largeSides = [20, undefined, 12, 16, 16];

/** In cells. */
const PIECE = 8.5;

/** The first levels have few large pieces, and every tenth one many small ones. */
function pieceIn(id) {
  if (id <= 5) return 15 - id;
  return id % 10 === 0 ? 6 : PIECE;
}

function pictureLevel(open, id) {
  const rules = { piece: pieceIn(id), fewest: 4, most: 12, longest: 5, firstId: 0 };
  return toLevel(id, open, rules, randomFor(`${id}`));
}

function largeLevel(open, id) {
  const side = largeSides[id % 5];
  const rules = { piece: PIECE, fewest: 3, most: 38, longest: 6, firstId: 1 };
  return side ? [toLevel(id, resample(open, side), rules, randomFor(`${id} large`))] : [];
}

const numbers = silhouettes.map((_, index) => index + 1);
const pictureLevels = numbers.map((number) => `jigsaw_${number}`);

const makeTexts = () => {
  const grids = digitGrids(3 * numbers.length);
  return {
    local_v3: {
      name: "local_v3",
      candidates: pictureLevels.flatMap((id, index) => [id, ...grids.slice(3 * index, 3 * index + 3)]),
      level_step: [1, 4],
    },
    local_v4: { name: "local_v4", candidates: pictureLevels, level_step: [1, 1], need_group: false },
    block_jigsaw_configs: silhouettes.map((open, index) => pictureLevel(open, index + 1)),
    override_block_jigsaw_configs: silhouettes.flatMap((open, index) => largeLevel(open, index + 1)),
  };
};

/** A mark of all that the levels follow from. */
async function markDrawings(folder) {
  const hash = createHash("sha256");
  const drawings = (await readdir(folder)).filter((name) => name !== LEDGER).sort();
  for (const name of drawings) hash.update(await readFile(join(folder, name)));
  return hash.digest("hex").slice(0, 16);
}

/** Writes the built-in catalogues and level lists, the packaged pictures, and the list of all others' packs. */
export async function renderLevels({ outputFolder, packList, log }) {
  const ledger = join(import.meta.dirname, LEDGER);
  const mark = await markDrawings(import.meta.dirname);
  if (mark === (await readFile(ledger, "utf8").catch(() => "")).trim()) return;

  const texts = join(outputFolder, "levels");
  const pictures = join(outputFolder, "images", "levels");
  for (const folder of [texts, pictures]) {
    await rm(folder, { recursive: true, force: true });
    await mkdir(folder, { recursive: true });
  }
  for (const [name, value] of Object.entries(makeTexts())) {
    await writeFile(join(texts, `${name}.json`), JSON.stringify(value));
  }
  for (const number of packagedLevels) {
    for (const [name, bytes] of Object.entries(levelPictures(number, silhouettes[number - 1]))) {
      await writeFile(join(pictures, name), bytes);
    }
  }
  const asset = packRanges.map(([f, t]) => {
    const { uuid, bytes } = makePack([f, t]);
    return { f, t, uuid, length: bytes.length };
  });
  await writeFile(packList, `${JSON.stringify({ asset }, null, 2)}\n`);
  await writeFile(ledger, `${mark}\n`);
  log("Levels, their pictures and the list of their packs");
}
