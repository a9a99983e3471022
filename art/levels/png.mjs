import oxipng from "@wasm-codecs/oxipng";
import { zlibSync } from "fflate";

const SIGNATURE = [137, 80, 78, 71, 13, 10, 26, 10];

/**
 * A square picture of up to 16 colours, which are [red, green, blue, alpha], from 0 to 255. `shades` has the index of
 * the colour of each pixel. A pack's bytes have to be the same on all machines, so this doesn't use native compression.
 */
export function encodePng(side, colors, shades) {
  // Each line starts with its filter type, 0 for none. Two pixels share a byte.
  const lines = new Uint8Array(side * (side / 2 + 1));
  for (let y = 0, pixel = 0, at = 0; y < side; y++) {
    at++;
    for (let x = 0; x < side; x += 2) lines[at++] = 16 * shades[pixel++] + shades[pixel++];
  }
  const header = new Uint8Array(13);
  const view = new DataView(header.buffer);
  view.setUint32(0, side);
  view.setUint32(4, side);
  header.set([4, 3, 0, 0, 0], 8);
  const png = Buffer.concat([
    Uint8Array.from(SIGNATURE),
    chunk("IHDR", header),
    chunk("PLTE", Uint8Array.from(colors.flatMap((color) => color.slice(0, 3)))),
    chunk("tRNS", Uint8Array.from(colors.map(([, , , alpha]) => alpha))),
    chunk("IDAT", zlibSync(lines, { level: 1 })),
    chunk("IEND", new Uint8Array()),
  ]);
  return oxipng(png, { level: 1 });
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
