import { rasterise } from "./drawings.mjs";
import { countParts } from "./parts.mjs";

/** Cells a side of a board. */
const SIDE = 10;
/** In cells: around the picture, where the light of its border lies. */
const MARGIN = 0.1;
const ROOM = SIDE - 2 * MARGIN;
/** Points a side at which a drawing is looked at. */
const POINTS = 200;

/** A cell is open when the picture covers at least this share of it. */
export const LEAST_COVERED = 0.1;
const WELL_COVERED = 0.4;

const sizes = [1, 0.97, 0.94, 0.91, 0.88, 0.84, 0.8];
const stretches = [1, 0.96, 1.04];

/** What a place costs by the shares of the cells that it covers: what is cut off, and what hardly shows. */
function costOf(shares) {
  let cost = 0;
  for (const share of shares) {
    if (share < LEAST_COVERED) cost += 2 * share;
    else if (share < WELL_COVERED) cost += 0.3 * (WELL_COVERED - share);
  }
  return cost;
}

/**
 * Where the outline of a drawing falls on the board's cells best: left, top, width and height in cells. `box` is what can
 * be seen of it.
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
          // It shouldn't fall apart.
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

/** Some places from 0 to the end, a tenth of a cell apart; none where there is no room. */
function stepsTo(end) {
  if (end < -1e-9) return [];
  const count = Math.ceil(end / 0.1 - 1e-9);
  return Array.from({ length: count + 1 }, (_, step) => (count ? (end * step) / count : 0));
}

/** Tells how much of each cell a drawing covers when it lies at a place. */
async function coverage(drawing, box) {
  const pixels = await rasterise(drawing, box, POINTS, POINTS);
  // Sums over all that lies above and to the left make the sum of any box four look-ups.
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
