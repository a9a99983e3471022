import { createMp3Encoder } from "wasm-media-encoders";

export const sampleRate = 44100;

const kilobits = [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320];
const headSize = 21; // four bytes of header and 17 of side information in a mono frame
const reach = 511; // how far a frame's data may begin before the frame itself

const frameSize = (rate) => Math.floor((144000 * kilobits[rate]) / sampleRate);

/**
 * Encoder and decoder together delay a sound by 1105 samples: 25 ms, which players would notice as lag. The first frame
 * of 1152 samples contains only that delay, so it is left out. A little silence before the sound hides the artefacts of the
 * next frame, which overlaps with the missing one. The remaining delay is 14 ms.
 */
const delay = 1105;
const frameLength = 1152;
const leadIn = 660;

let encoder;

/** Encodes mono samples from −1 to 1 as a small MP3 file without a gap at its start. */
export async function encodeMp3(samples, quality) {
  encoder ??= await createMp3Encoder();
  encoder.configure({ sampleRate, channels: 1, vbrQuality: quality });
  const input = new Float32Array(leadIn + samples.length);
  input.set(samples, leadIn);
  const stream = Buffer.concat([Buffer.from(encoder.encode([input])), Buffer.from(encoder.finalize())]);
  const lastFrame = Math.ceil((input.length + delay) / frameLength);
  return pack(readFrames(stream).slice(1, lastFrame));
}

/** Splits the stream into frames, each with its own data, which the encoder may have stored in earlier frames. */
function readFrames(stream) {
  const frames = [];
  let data = Buffer.alloc(0);
  for (let at = 0; at + headSize < stream.length; ) {
    const head = Buffer.from(stream.subarray(at, at + headSize));
    const end = at + frameSize(head[2] >> 4) + ((head[2] >> 1) & 1);
    const start = data.length - ((head[4] << 1) | (head[5] >> 7));
    data = Buffer.concat([data, stream.subarray(at + headSize, end)]);
    const bits = readBits(head, 18 + 32, 12) + readBits(head, 18 + 59 + 32, 12);
    frames.push({ head, data: data.subarray(start, start + Math.ceil(bits / 8)) });
    at = end;
  }
  return frames;
}

function readBits(bytes, from, count) {
  let value = 0;
  for (let bit = from; bit < from + count; bit++) {
    value = (value << 1) | ((bytes[bit >> 3] >> (7 - (bit & 7))) & 1);
  }
  return value;
}

/** Joins the frames again, each with the lowest bit rate that has room for its data. */
function pack(frames) {
  const heads = [];
  let data = Buffer.alloc(0);
  let room = 0;
  for (const frame of frames) {
    const spare = Math.min(room - data.length, reach);
    data = Buffer.concat([data, Buffer.alloc(room - spare - data.length), frame.data]);
    const rate = kilobits.findIndex(
      (_, index) => index > 0 && room + frameSize(index) - headSize >= data.length,
    );
    const head = Buffer.from(frame.head);
    head[2] = (rate << 4) | (head[2] & 0x0d);
    head[4] = spare >> 1;
    head[5] = (spare << 7) | (head[5] & 0x7f);
    const start = room;
    room += frameSize(rate) - headSize;
    heads.push({ head, start, end: room });
  }
  data = Buffer.concat([data, Buffer.alloc(room - data.length)]);
  return Buffer.concat(heads.flatMap(({ head, start, end }) => [head, data.subarray(start, end)]));
}
