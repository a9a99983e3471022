import { encodePng } from "./png.mjs";
import { GROUND, SIDE, TILE } from "./traces.mjs";

/** Both pictures have 16 colours. */
const STEPS = 15;
const steps = Array.from({ length: STEPS + 1 }, (_, step) => step / STEPS);

/** `shades` has the number of its colour for each pixel. */
function encode(side, colors, shades) {
  // Two pixels share a byte.
  const pairs = new Uint8Array(shades.length / 2);
  for (let index = 0; index < pairs.length; index++) {
    pairs[index] = 16 * shades[2 * index] + shades[2 * index + 1];
  }
  const width = side / 2;
  const rows = Array.from({ length: side }, (_, row) => pairs.subarray(row * width, (row + 1) * width));
  return encodePng({ width: side, height: side, colors, rows });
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
      return Math.round(STEPS * Math.min(1, Math.max(0, (2 * sum) / total - 0.5)));
    });
    smoothed.set(bits, nine);
  }
  return nine;
}

const maskColors = steps.map((share) => [255, 255, 255, Math.round(255 * share)]);

/** Opaque where tiles can lie. */
function drawMask(trace) {
  const shades = new Uint8Array(LARGE ** 2);
  // Two pixels of a line, as the last two bits of four.
  const pairAt = (index) => ((trace[index] & TILE) << 1) | ((trace[index + 1] & TILE) << 2);
  // A picture never reaches to the edge.
  for (let row = 2; row < SIDE - 2; row += 2) {
    let bits = 0;
    for (let column = 2; column < SIDE - 2; column += 2) {
      const next = (row - 1) * SIDE + column + 1;
      bits = (bits >> 2) & 0x3333;
      for (let line = 0; line < 4; line++) bits |= pairAt(next + line * SIDE) << (4 * line);
      if (bits === 0) continue;
      const nine = smooth(bits);
      const corner = 1.5 * (row * LARGE + column);
      for (let line = 0; line < 3; line++) {
        const start = corner + line * LARGE;
        for (let at = 0; at < 3; at++) shades[start + at] = nine[3 * line + at];
      }
    }
  }
  return encode(LARGE, maskColors, shades);
}

/** In pixels of the trace: so far the light reaches to either side of the outline. */
const REACH = 5;
const AREA = (2 * REACH + 1) ** 2;

/** A line of light, which fades out under the pieces, and the ink of the lines within the picture. */
const LIGHT = 12;
const INK = STEPS - LIGHT;
const borderColors = steps.map((_, step) => {
  if (step > LIGHT) return [29, 11, 61, Math.round((240 * (step - LIGHT)) / INK)];
  const share = step / LIGHT;
  return [201, 164, 255, Math.round(255 * Math.min(1, 4 * share, 4 * (1 - share)))];
});

/** The light by how many pixels around are inside the picture. Farther in there is only ink. */
const DEEP = Math.round(0.8 * AREA);
const lights = Uint8Array.from({ length: AREA + 1 }, (_, count) =>
  count < 0.85 * AREA ? Math.round((LIGHT * count) / AREA / 0.85) : 0,
);

/** What lies around the picture, and what shows between its tiles. */
function drawBorder(trace) {
  const inside = new Uint8Array(trace.length);
  const ink = new Uint8Array(trace.length);
  for (let index = 0; index < trace.length; index++) {
    if (trace[index] === GROUND) continue;
    inside[index] = 1;
    if (trace[index] === TILE) continue;
    // It reaches under the tiles.
    ink[index] = INK;
    ink[index - 1] ||= 1;
    ink[index + 1] ||= 1;
    ink[index - SIDE] ||= 1;
    ink[index + SIDE] ||= 1;
  }
  const counts = countAround(inside);
  const shades = ink.map((depth, index) =>
    depth && counts[index] > DEEP ? LIGHT + depth : lights[counts[index]],
  );
  return encode(SIDE, borderColors, shades);
}

/** How many pixels around each one are inside. */
function countAround(inside) {
  const counts = new Uint8Array(inside.length);
  // Of each column as many pixels as a square is high, with room for the squares at the edges.
  const columns = new Uint8Array(SIDE + 2 * REACH + 1);
  for (let row = -REACH; row < SIDE; row++) {
    const [entering, leaving] = [(row + REACH) * SIDE, (row - REACH - 1) * SIDE];
    if (entering < inside.length) {
      for (let column = 0; column < SIDE; column++) columns[column + REACH + 1] += inside[entering + column];
    }
    if (leaving >= 0) {
      for (let column = 0; column < SIDE; column++) columns[column + REACH + 1] -= inside[leaving + column];
    }
    if (row < 0) continue;
    let sum = 0;
    for (let column = 1; column <= 2 * REACH; column++) sum += columns[column];
    for (let column = 0; column < SIDE; column++) {
      sum += columns[column + 2 * REACH + 1] - columns[column];
      counts[row * SIDE + column] = sum;
    }
  }
  return counts;
}

/** The two pictures of a level by their files' names: what cuts its board and its pieces, and what lies around. */
export const levelPictures = (number, trace) => ({
  [`level_${number}.png`]: drawMask(trace),
  [`level_bg_${number}.png`]: drawBorder(trace),
});
