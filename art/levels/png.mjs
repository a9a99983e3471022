import { zlibSync } from "fflate";

const SIGNATURE = [137, 80, 78, 71, 13, 10, 26, 10];

/**
 * A picture of up to 16 colours, two pixels to a byte. Machines must agree on every byte of a pack, which the usual
 * encoders don't promise. Colours are [red, green, blue, alpha], from 0 to 255.
 */
export function encodePng({ width, height, colors, rows }) {
  const stride = rows[0].length;
  const lines = new Uint8Array(height * (stride + 1));
  rows.forEach((row, y) => {
    // Filter 2 keeps what differs from the line above: mostly nothing.
    const start = y * (stride + 1);
    lines[start] = 2;
    const above = rows[y - 1];
    if (row !== above) for (let x = 0; x < stride; x++) lines[start + 1 + x] = row[x] - (above?.[x] ?? 0);
  });
  const header = new Uint8Array(13);
  const view = new DataView(header.buffer);
  view.setUint32(0, width);
  view.setUint32(4, height);
  header.set([4, 3, 0, 0, 0], 8);
  return Buffer.concat([
    Uint8Array.from(SIGNATURE),
    chunk("IHDR", header),
    chunk("PLTE", Uint8Array.from(colors.flatMap((color) => color.slice(0, 3)))),
    chunk("tRNS", Uint8Array.from(colors.map(([, , , alpha]) => alpha))),
    chunk("IDAT", zlibSync(lines, { level: 4 })),
    chunk("IEND", new Uint8Array()),
  ]);
}

function chunk(name, data) {
  const body = Buffer.concat([Buffer.from(name, "latin1"), data]);
  const frame = Buffer.alloc(body.length + 8);
  frame.writeUInt32BE(data.length);
  frame.set(body, 4);
  frame.writeUInt32BE(checksum(body), body.length + 4);
  return frame;
}

const crcs = Array.from({ length: 256 }, (_, byte) => {
  let crc = byte;
  for (let bit = 0; bit < 8; bit++) crc = crc & 1 ? 0xedb88320 ^ (crc >>> 1) : crc >>> 1;
  return crc;
});

function checksum(bytes) {
  let crc = -1;
  for (const byte of bytes) crc = crcs[(crc ^ byte) & 255] ^ (crc >>> 8);
  return ~crc >>> 0;
}
