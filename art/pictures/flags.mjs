import { readdirSync, readFileSync } from "node:fs";
import { writeFile } from "node:fs/promises";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import { box } from "../kit/drawing.mjs";

/** The countries' flags on one sheet, sorted by country code. */

const folder = fileURLToPath(new URL("./flags/4x3/", import.meta.resolve("flag-icons/package.json")));
const files = readdirSync(folder).filter((name) => /^(?!xx)[a-z]{2}\.svg$/.test(name));

const density = 3;
const columns = 16;
const flag = { width: 13, height: 10 };
/** Flags extend a little past their edge. Otherwise, scaling would mix in the colours of the next one. */
const cell = { width: flag.width + 1, height: flag.height + 1 };
const margin = 1 / density;

const placed = files.map((name, index) => ({
  name,
  x: (index % columns) * cell.width,
  y: Math.floor(index / columns) * cell.height,
}));

export const flags = {
  file: "assets/images/ranking/country/countryList.webp",
  size: [columns * cell.width, Math.ceil(files.length / columns) * cell.height],
  density,
  quality: 80,
  draw: () =>
    placed
      .map(({ name, x, y }) => {
        const content = readFileSync(join(folder, name)).toString("base64");
        const image = (x, y, { width, height }) =>
          `<image x="${x}" y="${y}" width="${width}" height="${height}" preserveAspectRatio="none" href="data:image/svg+xml;base64,${content}"/>`;
        // Nepal's flag isn't a rectangle.
        const ground = box(x, y, cell.width, cell.height, 0, { fill: "#ffffff" });
        return ground + image(x, y, cell) + image(x + margin, y + margin, flag);
      })
      .join(""),
};

/** Writes the position of each flag on the sheet, in its own pixels, for the game's code. */
export async function listFlags(file) {
  const [w, h] = [flag.width, flag.height].map((side) => side * density);
  const frames = placed.map(({ name, x, y }) => {
    const [left, top] = [x, y].map((corner) => Math.round((corner + margin) * density));
    const country = name.slice(0, 2).toUpperCase();
    return `    "${country}.svg": { "frame": { "x": ${left}, "y": ${top}, "w": ${w}, "h": ${h} } }`;
  });
  await writeFile(file, `{\n  "frames": {\n${frames.join(",\n")}\n  }\n}\n`);
}
