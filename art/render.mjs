/**
 * Renders the pictures whose drawing has changed into public/, drops those that nobody draws any more, and lays
 * all of them out on one contact sheet.
 */
import { createHash } from "node:crypto";
import { existsSync } from "node:fs";
import { mkdir, readFile, rm, stat, writeFile } from "node:fs/promises";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import sharp from "sharp";
import { drawContactSheet } from "./contact-sheet.mjs";
import { buildFonts } from "./fonts.mjs";
import { Drawing } from "./kit/drawing.mjs";
import { pictures } from "./pictures.mjs";

const art = dirname(fileURLToPath(import.meta.url));
const publicFolder = join(art, "..", "public");
const ledgerFile = join(art, "rendered.json");

/** Phones show up to three device pixels for each of ours. */
const DENSITY = 3;

function toSvg({ size, draw, density = DENSITY }) {
  const drawing = new Drawing(...size);
  return drawing.toSvg(draw(drawing), density);
}

async function encode(svg, { file, quality = 80, soft = false }) {
  if (file.endsWith(".svg")) return Buffer.from(svg);
  const image = sharp(Buffer.from(svg));
  const fewColors = () => image.png({ palette: true, quality: 90, effort: 10, compressionLevel: 9 }).toBuffer();
  if (file.endsWith(".png")) return fewColors();
  // Lights without an edge cost least as few exact colours.
  if (soft) return sharp(await fewColors()).webp({ lossless: true, effort: 6 }).toBuffer();
  return image.webp({ quality, alphaQuality: 60, effort: 6 }).toBuffer();
}

const before = existsSync(ledgerFile) ? JSON.parse(await readFile(ledgerFile, "utf8")) : {};
const ledger = {};

await Promise.all(
  pictures.map(async (picture) => {
    const svg = toSvg(picture);
    const { file, quality, soft } = picture;
    const mark = createHash("sha256").update(JSON.stringify([svg, quality, soft])).digest("hex").slice(0, 16);
    ledger[file] = mark;
    const target = join(publicFolder, file);
    if (before[file] === mark && existsSync(target)) return;
    await mkdir(dirname(target), { recursive: true });
    await writeFile(target, await encode(svg, picture));
    console.log(`${file}  ${(await stat(target)).size} bytes`);
  }),
);

for (const file of Object.keys(before)) {
  if (!(file in ledger)) {
    await rm(join(publicFolder, file), { force: true });
    console.log(`${file}  dropped`);
  }
}

const sorted = Object.fromEntries(Object.entries(ledger).sort(([a], [b]) => a.localeCompare(b)));
await writeFile(ledgerFile, `${JSON.stringify(sorted, null, 2)}\n`);
await buildFonts(join(publicFolder, "assets", "fonts"));
await drawContactSheet(pictures, publicFolder, join(art, "contact-sheet.webp"));
