import { encodePng } from "./png.mjs";
import { GROUND, LINE, SIDE, TILE } from "./traces.mjs";

/** The weights of a pixel and its neighbours for smoothing edges. */
const weights = [-1, 0, 1].flatMap((down) =>
  [-1, 0, 1].map((across) => [down * SIDE + across, (2 - Math.abs(down)) * (2 - Math.abs(across))]),
);

/** More shades wouldn't be visible, but would make the files larger. */
const STEPS = 2;
const maskColors = Array.from({ length: STEPS + 1 }, (_, step) => [255, 255, 255, (255 * step) / STEPS]);

/** The shade of a pixel, by the total weight of opaque ones, of 16. */
const edge = Array.from({ length: 17 }, (_, weight) =>
  Math.round(STEPS * Math.min(1, Math.max(0, weight / 8 - 0.5))),
);

/** The mask that cuts out the tiles. */
function drawMask(trace) {
  const shades = trace.map((_, index) => {
    let sum = 0;
    for (const [way, weight] of weights) if (trace[index + way] === TILE) sum += weight;
    return edge[sum];
  });
  return encodePng(SIDE, maskColors, shades);
}

/** In pixels of the trace: the width of the glow on each side of the outline. */
const REACH = 5;
const AREA = (2 * REACH + 1) ** 2;

/** The colours of the glowing outline, which fades out under the pieces, and of the lines inside the picture. */
const LIGHT = 3;
const [INK, SOFT_INK] = [4, 5];
const borderColors = [
  ...[0, 85, 170, 255].map((alpha) => [201, 164, 255, alpha]),
  [29, 11, 61, 240],
  [29, 11, 61, 80],
];

/** The glow, by how many pixels around are inside the picture. Farther inside there are only lines. */
const DEEP = Math.round(0.8 * AREA);
const lights = Uint8Array.from({ length: AREA + 1 }, (_, count) => {
  const way = Math.round((12 * count) / AREA / 0.85);
  return Math.max(0, Math.min(LIGHT, way, 12 - way));
});

/** The picture's outline, and the lines between its tiles. */
function drawBorder(trace) {
  const ink = new Uint8Array(trace.length);
  trace.forEach((pixel, index) => {
    if (pixel !== LINE) return;
    ink[index] = INK;
    // It extends under the tiles.
    for (const way of [-1, 1, -SIDE, SIDE]) ink[index + way] ||= SOFT_INK;
  });
  const counts = countAround(trace.map((pixel) => (pixel === GROUND ? 0 : 1)));
  return encodePng(
    SIDE,
    borderColors,
    ink.map((depth, index) => (depth && counts[index] > DEEP ? depth : lights[counts[index]])),
  );
}

/** For each pixel, the number of pixels around it that are inside. */
function countAround(inside) {
  const counts = new Uint8Array(inside.length);
  // Running sums over each column, with a margin for squares at the edges.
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

/** The two pictures of a level, by file name: the mask for its board and pieces, and the lines. */
export const levelPictures = (number, trace) => ({
  [`level_${number}.png`]: drawMask(trace),
  [`level_bg_${number}.png`]: drawBorder(trace),
});
