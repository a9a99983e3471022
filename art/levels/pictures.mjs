import { encodePng } from "./png.mjs";
import { GROUND, LINE, SIDE, TILE } from "./traces.mjs";

/** What a pixel and those around it weigh in the softness of an edge, by the way to them. */
const weights = [-1, 0, 1].flatMap((down) =>
  [-1, 0, 1].map((across) => [down * SIDE + across, (2 - Math.abs(down)) * (2 - Math.abs(across))]),
);

/** Nobody sees more steps of an edge, but players wait for them. */
const STEPS = 2;
const maskColors = Array.from({ length: STEPS + 1 }, (_, step) => [255, 255, 255, (255 * step) / STEPS]);

/** The step of a pixel by the weight of what is opaque there, of 16. */
const edge = Array.from({ length: 17 }, (_, weight) =>
  Math.round(STEPS * Math.min(1, Math.max(0, weight / 8 - 0.5))),
);

/** Opaque where tiles can lie. */
function drawMask(trace) {
  const shades = trace.map((_, index) => {
    let sum = 0;
    for (const [way, weight] of weights) if (trace[index + way] === TILE) sum += weight;
    return edge[sum];
  });
  return encodePng(SIDE, maskColors, shades);
}

/** In pixels of the trace: so far the light reaches to either side of the outline. */
const REACH = 5;
const AREA = (2 * REACH + 1) ** 2;

/** A line of light, which fades out under the pieces, and the ink of the lines within the picture. */
const LIGHT = 3;
const [INK, SOFT_INK] = [4, 5];
const borderColors = [
  ...[0, 85, 170, 255].map((alpha) => [201, 164, 255, alpha]),
  [29, 11, 61, 240],
  [29, 11, 61, 80],
];

/** The light by how many pixels around are inside the picture. Farther in there is only ink. */
const DEEP = Math.round(0.8 * AREA);
const lights = Uint8Array.from({ length: AREA + 1 }, (_, count) => {
  const way = Math.round((12 * count) / AREA / 0.85);
  return Math.max(0, Math.min(LIGHT, way, 12 - way));
});

/** What lies around the picture, and what shows between its tiles. */
function drawBorder(trace) {
  const ink = new Uint8Array(trace.length);
  trace.forEach((pixel, index) => {
    if (pixel !== LINE) return;
    ink[index] = INK;
    // It reaches under the tiles.
    for (const way of [-1, 1, -SIDE, SIDE]) ink[index + way] ||= SOFT_INK;
  });
  const counts = countAround(trace.map((pixel) => (pixel === GROUND ? 0 : 1)));
  return encodePng(
    SIDE,
    borderColors,
    ink.map((depth, index) => (depth && counts[index] > DEEP ? depth : lights[counts[index]])),
  );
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
