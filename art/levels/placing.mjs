import { rasterise } from "./drawings.mjs";
import { countParts } from "./parts.mjs";

/** The side of a board in cells. */
const SIDE = 10;
/** In cells: the margin for the glow around the picture. */
const MARGIN = 0.1;
const ROOM = SIDE - 2 * MARGIN;
/** The resolution at which a drawing is sampled. */
const POINTS = 200;

/** A cell is open if the picture covers at least this share of it. */
export const LEAST_COVERED = 0.1;
const WELL_COVERED = 0.4;

const sizes = [1, 0.97, 0.94, 0.91, 0.88, 0.84, 0.8];
const stretches = [1, 0.96, 1.04];

/** The cost of a placement, from the covered share of each cell: parts may be cut off, and cells hardly covered. */
function costOf(shares) {
  let cost = 0;
  for (const share of shares) {
    if (share < LEAST_COVERED) cost += 2 * share;
    else if (share < WELL_COVERED) cost += 0.3 * (WELL_COVERED - share);
  }
  return cost;
}

/**
 * Finds the placement in which a drawing's outline fits the board's cells best: left, top, width and height in cells.
 * `box` is the bounding box of its visible part.
 */
export async function placeOnBoard(drawing, box) {
  const sharesAt = await coverage(drawing, box);
  const longer = Math.max(box.width, box.height);
  let best;
  let lowest = Number.POSITIVE_INFINITY;
  for (const size of sizes) {
    for (const stretch of stretches) {
      const width = (ROOM * size * box.width * Math.sqrt(stretch)) / longer;
      const height = (ROOM * size * box.height) / Math.sqrt(stretch) / longer;
      const effort = 6 * (1 - size) + 12 * Math.abs(1 - stretch);
      for (const left of stepsTo(ROOM - width)) {
        for (const top of stepsTo(ROOM - height)) {
          const offCentre = Math.abs(left - (ROOM - width) / 2) + Math.abs(top - (ROOM - height) / 2);
          const place = [MARGIN + left, MARGIN + top, width, height];
          const shares = sharesAt(place);
          const cost = effort + 0.05 * offCentre + costOf(shares);
          if (cost >= lowest) continue;
          // Avoid boards with separate parts.
          const parts = countParts(
            shares.map((share) => share >= LEAST_COVERED),
            SIDE,
          );
          const total = cost + 2 * (parts - 1);
          if (total >= lowest) continue;
          best = place;
          lowest = total;
        }
      }
    }
  }
  return best;
}

/** Positions from 0 to the end, a tenth of a cell apart; none if there is no room. */
function stepsTo(end) {
  if (end < -1e-9) return [];
  const count = Math.ceil(end / 0.1 - 1e-9);
  return Array.from({ length: count + 1 }, (_, step) => (count ? (end * step) / count : 0));
}

/** Returns how much of each cell a drawing covers at a given placement. */
async function coverage(drawing, box) {
  const pixels = await rasterise(drawing, box, POINTS, POINTS);
  // A summed-area table: the sum of any box takes four look-ups.
  const sums = new Float64Array((POINTS + 1) ** 2);
  for (let y = 0; y < POINTS; y++) {
    let line = 0;
    for (let x = 0; x < POINTS; x++) {
      line += pixels[4 * (y * POINTS + x) + 3] / 255;
      sums[(y + 1) * (POINTS + 1) + x + 1] = sums[y * (POINTS + 1) + x + 1] + line;
    }
  }
  return (/** @type {number[]} */ [left, top, width, height]) => {
    const pointOf = (cell, start, length) =>
      Math.round(Math.min(1, Math.max(0, (cell - start) / length)) * POINTS);
    const xs = Array.from({ length: SIDE + 1 }, (_, column) => pointOf(column, left, width));
    const ys = Array.from({ length: SIDE + 1 }, (_, row) => (POINTS + 1) * pointOf(row, top, height));
    const area = (width * height) / POINTS ** 2;
    const shares = [];
    for (let row = 0; row < SIDE; row++) {
      for (let column = 0; column < SIDE; column++) {
        const [x, right, y, bottom] = [xs[column], xs[column + 1], ys[row], ys[row + 1]];
        shares.push(area * (sums[bottom + right] - sums[bottom + x] - sums[y + right] + sums[y + x]));
      }
    }
    return shares;
  };
}
