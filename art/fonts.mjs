import { mkdir, readFile, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import opentype from "opentype.js";
import subsetFont from "subset-font";
import { icons } from "./icons.mjs";

const source = (file) => fileURLToPath(import.meta.resolve(`@fontsource/nunito/${file}`));

const range = (from, to) =>
  Array.from({ length: to - from + 1 }, (_, index) => String.fromCodePoint(from + index)).join("");

/** Characters for Western European texts, which load first. In the source, the Turkish ı is in this part, too. */
const FIRST_LETTERS = `${range(0x20, 0x7e)}${range(0xa0, 0xff)}ıŒœ–—‘’“”„…•€™`;

/** Subsets that load when a text needs them, as in the source package. */
const LATER_PARTS = ["latin-ext", "vietnamese", "cyrillic", "cyrillic-ext"];

const weights = { NunitoBold: 700, NunitoBlack: 900 };

/** Our icons as a font, so that canvases and pages can use them like letters. */
function iconFont() {
  const scale = 1000 / 24;
  const x = (value) => value * scale;
  const y = (value) => 850 - value * scale;
  const glyphs = Object.entries(icons).map(([name, [unicode, contours, width = 24]]) => {
    const path = new opentype.Path();
    for (const [start, ...steps] of contours) {
      path.moveTo(x(start[0]), y(start[1]));
      for (const step of steps) {
        const points = step.map((value, index) => (index % 2 ? y(value) : x(value)));
        if (points.length === 2) path.lineTo(...points);
        else path.curveTo(...points);
      }
      path.close();
    }
    return new opentype.Glyph({ name, unicode, advanceWidth: x(width), path });
  });
  const missing = new opentype.Glyph({ name: ".notdef", advanceWidth: 1000, path: new opentype.Path() });
  const font = new opentype.Font({
    familyName: "FontIcons",
    styleName: "Regular",
    unitsPerEm: 1000,
    ascender: 850,
    descender: -150,
    glyphs: [missing, ...glyphs],
  });
  return withoutDates(font.toArrayBuffer());
}

/** Removes the dates from the font's header, so that the same icons always give the same file. */
function withoutDates(buffer) {
  const view = new DataView(buffer);
  const tables = view.getUint16(4);
  for (let record = 12; record < 12 + 16 * tables; record += 16) {
    if (view.getUint32(record) === 0x68656164)
      new Uint8Array(buffer, view.getUint32(record + 8) + 20, 16).fill(0);
  }
  return Buffer.from(buffer);
}

/** Writes the fonts that have changed, with their licence. */
export async function renderFonts({ outputFolder, log }) {
  const folder = join(outputFolder, "fonts");
  await mkdir(folder, { recursive: true });
  const write = async (name, file) => {
    const before = await readFile(join(folder, name)).catch(() => undefined);
    if (before?.equals(file)) return;
    await writeFile(join(folder, name), file);
    log(`${name}: ${file.length} bytes`);
  };
  for (const [name, weight] of Object.entries(weights)) {
    const latin = await readFile(source(`files/nunito-latin-${weight}-normal.woff2`));
    await write(`${name}.woff2`, await subsetFont(latin, FIRST_LETTERS, { targetFormat: "woff2" }));
    for (const part of LATER_PARTS) {
      await write(
        `${name}-${part}.woff2`,
        await readFile(source(`files/nunito-${part}-${weight}-normal.woff2`)),
      );
    }
  }
  await write("Nunito-license.txt", await readFile(source("LICENSE")));
  const codes = Object.values(icons).map(([unicode]) => unicode);
  await write(
    "FontIcons.woff2",
    await subsetFont(iconFont(), String.fromCodePoint(...codes), { targetFormat: "woff2" }),
  );
}
