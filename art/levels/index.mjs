import { mkdir, rm, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { digitGrids } from "./grids.mjs";
import { toLevel } from "./level.mjs";
import { makePack, packagedLevels, packRanges } from "./packs.mjs";
import { levelPictures } from "./pictures.mjs";
import { randomFor } from "./random.mjs";
import { resample } from "./resample.mjs";
import { silhouettes } from "./silhouettes.mjs";

/** The larger boards of the second list, by what is left when a level's number is divided by five. */
const largeSides = [20, undefined, 12, 16, 16];

function pictureLevel(open, id) {
  const rules = { fewest: 4, most: 12, longest: 5, firstId: 0 };
  return toLevel(id, open, rules, randomFor(`${id}`));
}

function largeLevel(open, id) {
  const side = largeSides[id % 5];
  const rules = { fewest: 3, most: 38, longest: 6, firstId: 1 };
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

/** Writes the built-in catalogues and level lists, the packaged pictures, and the list of all others' packs. */
export async function renderLevels({ outputFolder, packList }) {
  const texts = join(outputFolder, "levels");
  const pictures = join(outputFolder, "images", "levels");
  await rm(pictures, { recursive: true, force: true });
  await Promise.all([texts, pictures].map((folder) => mkdir(folder, { recursive: true })));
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
}
