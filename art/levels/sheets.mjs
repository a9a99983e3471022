/**
 * Shows the pictures of the jigsaw levels as they look after a win: `npm run levels` writes sheets of forty into
 * .cache/levels/, with their numbers, and a list of their names.
 */
import { mkdir, readFile, writeFile } from "node:fs/promises";
import { join } from "node:path";
import sharp from "sharp";
import { spell } from "../kit/lettering.mjs";
import { catalogue } from "./catalogue.mjs";
import { levelPictures } from "./pictures.mjs";
import { LEVELS_A_PACK, readTraces } from "./traces.mjs";

const root = join(import.meta.dirname, "..", "..");
const target = join(root, ".cache", "levels");
const assets = join(root, "public", "assets");

const COLUMNS = 8;
const ROWS = 5;
const CELL = 22;
const PICTURE = 10 * CELL;
const GAP = 12;
const LINE = 16;

/** A board full of tiles of one colour. */
async function fullBoard(colour) {
  const file = join(assets, "images", "game", `theme_block_colorful_${colour + 1}.webp`);
  // Tiles are a pixel larger than a cell, so each overlaps the next one and scaling leaves no gaps
  // between them.
  const tile = await sharp(file)
    .resize(CELL + 1)
    .png()
    .toBuffer();
  const tiles = Array.from({ length: 100 }, (_, index) => ({
    input: tile,
    left: CELL * (index % 10),
    top: CELL * Math.floor(index / 10),
  }));
  // The last tile starts at 198 and is 23 wide, so the board needs 221 pixels before it is cropped
  // to 220.
  const side = PICTURE + 1;
  const ground = sharp({ create: { width: side, height: side, channels: 4, background: "#0000" } });
  const board = await ground.composite(tiles).png().toBuffer();
  // Within one pipeline, sharp extracts before it composites, whatever the order of the calls. So
  // the crop needs a finished board and a pipeline of its own.
  return sharp(board).extract({ left: 0, top: 0, width: PICTURE, height: PICTURE }).png().toBuffer();
}

const boards = await Promise.all([0, 1, 2, 3, 4, 5].map(fullBoard));
const levels = JSON.parse(await readFile(join(assets, "levels", "block_jigsaw_configs.json"), "utf8"));

/** The picture has the colour of the piece that is placed last, usually the last one in the tray. */
async function solved({ id, candidates }, trace) {
  // The mask is the first of the two pictures that levelPictures returns.
  const [mask] = Object.values(levelPictures(id, trace));
  const input = await sharp(mask).resize(PICTURE).png().toBuffer();
  // Candidates are sorted by id, so the last has the highest. An id of 27 gives colour 3, and
  // dest-in keeps that board only where the mask is opaque.
  return sharp(boards[candidates.at(-1).id % 6])
    .composite([{ input, blend: "dest-in" }])
    .png()
    .toBuffer();
}

/**
 * The traces have to be those of consecutive levels from number `first` on, since captions and
 * colours are found by position.
 */
async function drawSheet(first, traces) {
  const width = GAP + COLUMNS * (PICTURE + GAP);
  const height = GAP + ROWS * (PICTURE + GAP + LINE);
  const pictures = [];
  let numbers = `<rect width="100%" height="100%" fill="#2b1250"/>`;
  for (const [index, trace] of traces.entries()) {
    const left = GAP + (index % COLUMNS) * (PICTURE + GAP);
    // Each row has a line for the numbers above its pictures. Index 9 is in the second column and
    // row, at left 244 and top 276.
    const top = GAP + LINE + Math.floor(index / COLUMNS) * (PICTURE + GAP + LINE);
    for (const { d, x } of spell(`${first + index}`, 14).letters) {
      numbers += `<path transform="translate(${left + x} ${top - 4})" d="${d}" fill="#fff"/>`;
    }
    // Level numbers start at 1, but the list starts at 0.
    pictures.push({ input: await solved(levels[first + index - 1], trace), left, top });
  }
  const sheet = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${numbers}</svg>`;
  const file = join(target, `${String(first).padStart(4, "0")}.png`);
  await sharp(Buffer.from(sheet)).composite(pictures).png().toFile(file);
}

/**
 * One flat list across all packs, in which the trace at index 0 has to be that of level 1.
 */
const traces = [];
for (let first = 1; first <= levels.length; first += LEVELS_A_PACK)
  traces.push(...readTraces(first).values());
await mkdir(target, { recursive: true });
for (let index = 0; index < traces.length; index += COLUMNS * ROWS) {
  await drawSheet(index + 1, traces.slice(index, index + COLUMNS * ROWS));
}
/**
 * The number is the position in the catalogue, so its order has to be that of the levels. The name
 * is what follows the first colon of the key, with spaces for hyphens.
 */
const names = catalogue.map(({ key }, index) => `${index + 1} ${key.split(":")[1].replaceAll("-", " ")}\n`);
await writeFile(join(target, "names.txt"), names.join(""));
