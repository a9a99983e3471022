import { readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import sharp from "sharp";
import { koala } from "./koala.mjs";

/** The icon sets, by name. One is our own. */
const packages = new Map([["own", /** @type {any} */ ({ icons: { koala } })]]);

function packageOf(name) {
  if (!packages.has(name)) {
    const file = fileURLToPath(import.meta.resolve(`@iconify-json/${name}/icons.json`));
    packages.set(name, JSON.parse(readFileSync(file, "utf8")));
  }
  return packages.get(name);
}

/** Returns an icon by its set and name, such as "noto:ladybug". */
export function drawingOf(key) {
  const [set, name] = key.split(":");
  const { icons, left = 0, top = 0, width, height } = packageOf(set);
  if (!icons[name]) throw new Error(`There is no pictogram ${key}`);
  return { left, top, width, height, ...icons[name] };
}

/** Renders a box of the drawing with this many pixels, as RGBA. */
export function rasterise({ body }, { left, top, width, height }, columns, rows) {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="${left} ${top} ${width} ${height}" width="${columns}" height="${rows}" preserveAspectRatio="none" color="#fff">${body}</svg>`;
  return sharp(Buffer.from(svg)).ensureAlpha().resize(columns, rows, { fit: "fill" }).raw().toBuffer();
}

/** The bounding box of the visible part. */
export async function trimmed(drawing) {
  const side = 256;
  const pixels = await rasterise(drawing, drawing, side, side);
  const [first, last] = [
    [side, side],
    [0, 0],
  ];
  for (let index = 0; index < side * side; index++) {
    if (pixels[4 * index + 3] < 100) continue;
    [index % side, Math.floor(index / side)].forEach((at, axis) => {
      first[axis] = Math.min(first[axis], at);
      last[axis] = Math.max(last[axis], at + 1);
    });
  }
  const [x, y] = [drawing.width / side, drawing.height / side];
  return {
    left: drawing.left + first[0] * x,
    top: drawing.top + first[1] * y,
    width: (last[0] - first[0]) * x,
    height: (last[1] - first[1]) * y,
  };
}
