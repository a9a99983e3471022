import { join } from "node:path";
import sharp from "sharp";

const gap = 8;
const label = 22;
/** Image viewers would scale down wider sheets. */
const perSheet = 4;

/** Puts the screens of each group on sheets. The versions of one screen, `ways` of them, stay together. */
export async function writeSheets(folder, shots, ways) {
  const length = Math.max(1, Math.floor(perSheet / ways)) * ways;
  for (const group of new Set(shots.map(({ group }) => group))) {
    const members = shots.filter((shot) => shot.group === group);
    for (let start = 0; start < members.length; start += length) {
      const number = String(start / length + 1).padStart(2, "0");
      await writeSheet(join(folder, `${group}-${number}.png`), members.slice(start, start + length));
    }
  }
}

async function writeSheet(file, shots) {
  // Screenshots have two pixels per CSS pixel.
  const photographs = await Promise.all(
    shots.map(async ({ image }) => {
      const { width } = await sharp(image).metadata();
      return sharp(image)
        .resize(width / 2)
        .toBuffer({ resolveWithObject: true });
    }),
  );
  const [{ info }] = photographs;
  const pitch = info.width + gap;
  const tiles = photographs.flatMap(({ data }, index) => [
    { input: labelOf(shots[index], info.width), left: index * pitch, top: 0 },
    { input: data, left: index * pitch, top: label },
  ]);
  await sharp({
    create: {
      width: shots.length * pitch - gap,
      height: info.height + label,
      channels: 3,
      background: "#808080",
    },
  })
    .composite(tiles)
    .png()
    .toFile(file);
}

/** Red if the screen couldn't be reached. */
const labelOf = ({ name, skin, language, hasFailed }, width) =>
  Buffer.from(
    `<svg width="${width}" height="${label}">
      <rect width="100%" height="100%" fill="${hasFailed ? "#c00000" : "#202020"}"/>
      <text x="6" y="16" font-family="sans-serif" font-size="14" fill="#fff">${name} · ${skin} · ${language}</text>
    </svg>`,
  );
