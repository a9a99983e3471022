import { encodePng } from "./png.mjs";
import { GROUND, LINE, SIDE, TILE } from "./traces.mjs";

/** Both pictures have 16 colours, two pixels to a byte. */
const STEPS = 15;
const steps = Array.from({ length: STEPS + 1 }, (_, step) => step / STEPS);

const ramp = (value, from, to) => Math.round(STEPS * Math.min(1, Math.max(0, (value - from) / (to - from))));

function encode(width, colors, colorAt) {
  const rows = Array.from({ length: width }, (_, row) => {
    const line = new Uint8Array(width / 2);
    for (let pair = 0; pair < line.length; pair++) {
      const index = row * width + 2 * pair;
      line[pair] = 16 * colorAt(index) + colorAt(index + 1);
    }
    return line;
  });
  return encodePng({ width, height: width, colors, rows });
}

/** The mask is half as large again as the trace: two by two pixels become three by three. */
const LARGE = 1.5 * SIDE;

/** What becomes of four pixels by the sixteen in and around them, a bit each. */
const smoothed = new Map();

function smooth(bits) {
  let nine = smoothed.get(bits);
  if (!nine) {
    nine = Uint8Array.from({ length: 9 }, (_, index) => {
      const [x, y] = [index % 3, Math.floor(index / 3)].map((at) => (at + 0.5) / 1.5 + 0.5);
      let [sum, total] = [0, 0];
      for (let bit = 0; bit < 16; bit++) {
        const [besides, above] = [x - (bit % 4), y - Math.floor(bit / 4)];
        const nearness = Math.max(0, 3 - besides * besides - above * above);
        total += nearness * nearness;
        if ((bits >> bit) & 1) sum += nearness * nearness;
      }
      return ramp(sum / total, 0.25, 0.75);
    });
    smoothed.set(bits, nine);
  }
  return nine;
}

const maskColors = steps.map((share) => [255, 255, 255, Math.round(255 * share)]);

/** Opaque where tiles can lie. */
function drawMask(trace) {
  const tile = (row, column) => (trace[row * SIDE + column] === TILE ? 1 : 0);
  const shades = new Uint8Array(LARGE ** 2);
  for (let row = 0; row < SIDE; row += 2) {
    // The outermost pixels are always ground.
    let bits = 0;
    for (let column = -2; column < SIDE; column += 2) {
      // Two columns move out of the square, and two come in.
      bits = (bits >> 2) & 0x3333;
      for (let line = 0; line < 4; line++) {
        const at = row + line - 1;
        if (at < 0 || at >= SIDE) continue;
        if (column + 1 < SIDE) bits |= tile(at, column + 1) << (4 * line + 2);
        if (column + 2 < SIDE) bits |= tile(at, column + 2) << (4 * line + 3);
      }
      if (column < 0 || bits === 0) continue;
      const nine = smooth(bits);
      const corner = 1.5 * (row * LARGE + column);
      for (let index = 0; index < 9; index++) {
        shades[corner + Math.floor(index / 3) * LARGE + (index % 3)] = nine[index];
      }
    }
  }
  return encode(LARGE, maskColors, (index) => shades[index]);
}

/** In pixels of the trace: half as far as the light reaches to either side of the outline. */
const REACH = 3;
const AREA = (2 * REACH + 1) ** 2;

/** A line of light, which fades out under the pieces, and the ink of the lines within the picture. */
const LIGHT = 12;
const INK = STEPS - LIGHT;
const borderColors = steps.map((_, step) => {
  if (step > LIGHT) return [29, 11, 61, Math.round((240 * (step - LIGHT)) / INK)];
  const share = step / LIGHT;
  return [201, 164, 255, Math.round(255 * Math.min(1, 4 * share, 4 * (1 - share)))];
});

/** What lies around the picture, and what shows between its tiles. */
function drawBorder(trace) {
  const inside = new Uint16Array(trace.length);
  const ink = new Uint8Array(trace.length);
  for (let index = 0; index < trace.length; index++) {
    if (trace[index] !== GROUND) inside[index] = 1;
    if (trace[index] !== LINE) continue;
    // It reaches under the tiles.
    for (const near of [index, index - 1, index + 1, index - SIDE, index + SIDE]) ink[near]++;
  }
  const shares = spread(spread(inside));
  return encode(SIDE, borderColors, (index) => {
    const share = shares[index] / AREA ** 2;
    if (ink[index] && share > 0.8) return LIGHT + Math.min(INK, ink[index]);
    return Math.round(LIGHT * Math.min(1, share / 0.85)) % LIGHT;
  });
}

/** Adds up what lies around each pixel. */
const spread = (values) => addAlong(addAlong(values, 1, SIDE), SIDE, 1);

function addAlong(values, step, nextLine) {
  const sums = new Uint16Array(values.length);
  for (let line = 0; line < SIDE; line++) {
    const start = line * nextLine;
    let sum = 0;
    for (let at = -REACH; at < SIDE; at++) {
      if (at + REACH < SIDE) sum += values[start + (at + REACH) * step];
      if (at > REACH) sum -= values[start + (at - REACH - 1) * step];
      if (at >= 0) sums[start + at * step] = sum;
    }
  }
  return sums;
}

/** The two pictures of a level by their files' names: what cuts its board and its pieces, and what lies around. */
export const levelPictures = (number, trace) => ({
  [`level_${number}.png`]: drawMask(trace),
  [`level_bg_${number}.png`]: drawBorder(trace),
});
