import { createHash } from "node:crypto";
import { existsSync } from "node:fs";
import { mkdir, readFile, rm, writeFile } from "node:fs/promises";
import { dirname, join } from "node:path";
import sharp from "sharp";
import { Drawing } from "./kit/drawing.mjs";
import { pictures } from "./pictures.mjs";

/** Phones have up to three device pixels per CSS pixel. */
const DENSITY = 3;

function toSvg({ size, draw, density = DENSITY }) {
  const drawing = new Drawing(...size);
  return drawing.toSvg(draw(drawing), density);
}

/**
 * Pictures with a `quality` are compressed like photographs. Others keep their exact colours if that needs fewer bytes.
 * `soft` ones are dithered, so that gradients have no visible steps.
 */
async function encode(svg, { file, quality, soft }) {
  if (file.endsWith(".svg")) return Buffer.from(svg);
  const image = sharp(Buffer.from(svg));
  const asPhotograph = () => image.webp({ quality: quality ?? 84, alphaQuality: 80, effort: 6 }).toBuffer();
  if (quality) return asPhotograph();
  if (file.endsWith(".png")) return image.png({ palette: true, quality: 92, effort: 10 }).toBuffer();
  const exact = await image.png({ palette: true, quality: 95, dither: soft ? 1 : 0 }).toBuffer();
  const candidates = [
    await sharp(exact).webp({ lossless: true, effort: 6 }).toBuffer(),
    await asPhotograph(),
  ];
  return candidates.sort((a, b) => a.length - b.length)[0];
}

/**
 * Renders the pictures whose drawing has changed, and deletes those that are no longer listed. The ledger has a hash of
 * every drawing, since the same drawing may give different bytes on another machine.
 */
export async function renderPictures({ publicFolder, ledgerFile, log }) {
  const before = existsSync(ledgerFile) ? JSON.parse(await readFile(ledgerFile, "utf8")) : {};
  const ledger = {};
  await Promise.all(
    pictures.map(async (picture) => {
      const { file, quality, soft } = picture;
      const svg = toSvg(picture);
      const drawing = JSON.stringify([svg, quality, soft, encode.toString()]);
      ledger[file] = createHash("sha256").update(drawing).digest("hex").slice(0, 16);
      const target = join(publicFolder, file);
      if (before[file] === ledger[file] && existsSync(target)) return;
      const bytes = await encode(svg, picture);
      await mkdir(dirname(target), { recursive: true });
      await writeFile(target, bytes);
      log(`${file}: ${bytes.length} bytes`);
    }),
  );
  for (const file of Object.keys(before)) {
    if (file in ledger) continue;
    await rm(join(publicFolder, file), { force: true });
    log(`${file}: deleted`);
  }
  const sorted = Object.fromEntries(Object.entries(ledger).sort(([a], [b]) => (a < b ? -1 : 1)));
  await writeFile(ledgerFile, `${JSON.stringify(sorted, null, 2)}\n`);
}
