import { join } from "node:path";
import sharp from "sharp";

const gap = 8;
const label = 22;
/** More would be scaled down by whatever shows the sheet. */
const columns = 4;
const rows = 2;

/** One or more sheets for each group. Where each screen was taken in several ways, these stand side by side. */
export async function writeSheets(folder, shots, ways) {
  const perSheet = ways > 1 ? Math.max(1, Math.floor((rows * columns) / ways)) * ways : rows * columns;
  const width = ways > 1 ? Math.min(ways, columns) : columns;
  for (const group of new Set(shots.map(({ group }) => group))) {
    const members = shots.filter((shot) => shot.group === group);
    for (let start = 0; start < members.length; start += perSheet) {
      const number = start / perSheet;
      const file = join(folder, `${group}${number ? `-${number + 1}` : ""}.png`);
      await writeSheet(file, members.slice(start, start + perSheet), width, ways > 1);
    }
  }
}

async function writeSheet(file, shots, columns, namesWays) {
  // Photographs have two pixels for each of the page's.
  const photographs = await Promise.all(
    shots.map(async ({ image }) => {
      const { width } = await sharp(image).metadata();
      return sharp(image)
        .resize(width / 2)
        .toBuffer({ resolveWithObject: true });
    }),
  );
  const [{ info }] = photographs;
  const pitch = { x: info.width + gap, y: info.height + label + gap };
  const tiles = photographs.flatMap(({ data }, index) => {
    const left = (index % columns) * pitch.x;
    const top = Math.floor(index / columns) * pitch.y;
    return [
      { input: labelOf(shots[index], info.width, namesWays), left, top },
      { input: data, left, top: top + label },
    ];
  });
  await sharp({
    create: {
      width: columns * pitch.x - gap,
      height: Math.ceil(shots.length / columns) * pitch.y - gap,
      channels: 3,
      background: "#808080",
    },
  })
    .composite(tiles)
    .png()
    .toFile(file);
}

const labelOf = ({ name, skin, language, hasFailed }, width, namesWays) =>
  Buffer.from(
    `<svg width="${width}" height="${label}"><rect width="100%" height="100%" fill="${hasFailed ? "#c00000" : "#202020"}"/>
    <text x="6" y="16" font-family="sans-serif" font-size="14" fill="#fff">${name}${namesWays ? ` · ${skin} · ${language}` : ""}</text></svg>`,
  );
