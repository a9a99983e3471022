import sharp from "sharp";

const columns = 10;
const width = 240;
const gap = 4;

/**
 * Puts frames in rows, each with its label, and with an outline around its marks.
 * @param {string} file
 * @param {{ width: number, height: number }} size of a frame
 * @param {{ image: Buffer, label: string, marks: { left: number, top: number, width: number, height: number }[] }[]} frames
 */
export async function writeStrip(file, size, frames) {
  const height = Math.round((size.height * width) / size.width);
  const tiles = frames.map(async ({ image, label, marks }, index) => ({
    input: await sharp(image)
      .resize(width, height)
      .composite([{ input: drawOver(size, { width, height }, label, marks) }])
      .toBuffer(),
    left: (index % columns) * (width + gap),
    top: Math.floor(index / columns) * (height + gap),
  }));
  await sharp({
    create: {
      width: columns * (width + gap),
      height: Math.ceil(frames.length / columns) * (height + gap),
      channels: 3,
      background: "#808080",
    },
  })
    .composite(await Promise.all(tiles))
    .png()
    .toFile(file);
}

const drawOver = (size, shown, label, marks) =>
  Buffer.from(
    `<svg width="${shown.width}" height="${shown.height}" viewBox="0 0 ${size.width} ${size.height}">
      ${marks.map(drawMark).join("")}
      <rect width="130" height="26"/><text x="5" y="19" font-size="19" fill="#fff">${label}</text>
    </svg>`,
  );

const drawMark = ({ left, top, width, height }) =>
  `<rect x="${left}" y="${top}" width="${width}" height="${height}" fill="none" stroke="#f0f" stroke-width="5"/>`;
