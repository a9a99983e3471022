/*
 * Draws one WebP overview of the pictures listed in pictures.mjs, eight to a row. An SVG string
 * collects the tiles and captions while the pictures are read and shrunk in parallel. Once all of
 * them are done, the string becomes the bottom layer and the shrunken pictures are laid over it.
 */
import { readFile, stat } from "node:fs/promises";
import { join } from "node:path";
import sharp from "sharp";
import { spell } from "./kit/lettering.mjs";
import { pictures } from "./pictures.mjs";

const CELL = { width: 240, height: 190 };
const COLUMNS = 8;

function caption(text, x, y, size, color) {
  const word = spell(text, size);
  // Long names shrink to the cell's width less 16, and short ones keep their size: a word ending
  // at 448 is scaled by 224 / 448 = 0.5.
  const fitted = Math.min(1, (CELL.width - 16) / word.right);
  const outlines = word.letters
    .map(({ d, x: left }) => `<path transform="translate(${left} 0)" d="${d}"/>`)
    .join("");
  return `<g fill="${color}" transform="translate(${x} ${y}) scale(${fitted})">${outlines}</g>`;
}

/** Puts all pictures in public/ on one sheet, with their names, sizes and file sizes. */
export async function drawContactSheet(publicFolder, target) {
  const rows = Math.ceil(pictures.length / COLUMNS);
  const width = COLUMNS * CELL.width;
  const height = rows * CELL.height;
  let ground = `<rect width="100%" height="100%" fill="#4a4460"/>`;
  const images = await Promise.all(
    pictures.map(async ({ file, size }, index) => {
      const left = (index % COLUMNS) * CELL.width;
      const top = Math.floor(index / COLUMNS) * CELL.height;
      const name = file.split("/").slice(-1)[0];
      const bytes = (await stat(join(publicFolder, file))).size;
      // There is no await between here and the last caption, so a cell's tile always lands in the
      // string before its own text, even though cells finish in any order.
      ground += `<rect x="${left + 3}" y="${top + 3}" width="${CELL.width - 6}" height="${CELL.height - 6}" rx="8" fill="${index % 2 ? "#5d5678" : "#575070"}"/>`;
      ground += caption(name, left + 8, top + CELL.height - 22, 12, "#ffffff");
      ground += caption(
        `${size.map(Math.round).join(" x ")}  ${(bytes / 1024).toFixed(1)} KB`,
        left + 8,
        top + CELL.height - 9,
        10,
        "#c9c2e2",
      );
      const picture = await sharp(await readFile(join(publicFolder, file)), { density: 216 })
        .resize({ width: CELL.width - 20, height: CELL.height - 50, fit: "inside", withoutEnlargement: true })
        .png()
        .toBuffer({ resolveWithObject: true });
      // Centres the picture in the area above the captions. One of 100 x 50 goes 70 from the
      // cell's left edge and 8 + 45 from its top. Compositing needs whole pixels, hence the
      // rounding.
      return {
        input: picture.data,
        left: Math.round(left + (CELL.width - picture.info.width) / 2),
        top: Math.round(top + 8 + (CELL.height - 50 - picture.info.height) / 2),
      };
    }),
  );
  const sheet = Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${ground}</svg>`,
  );
  await sharp(sheet).composite(images).webp({ quality: 82, effort: 6 }).toFile(target);
}
