import { AREA, blur, depthsOf, smoothOver, varianceOf, WIDTH } from "./fields.mjs";
import { eachPart } from "./parts.mjs";
import { cellsOf, SIDE } from "./traces.mjs";

/** In a field's pixels: the blur radius of each round. First whole outlines bend, then only thin parts. */
const OUTLINE_ROUNDS = [16, 12, 8, 6, 4];
const STROKE_ROUNDS = [8, 6, 4, 3, 2, 2];
/** In a field's pixels: strokes are thinner than twice this, and are cut off if they extend farther into closed cells. */
const STROKE = 6;
/** The picture should cover this share of an open cell. */
const LEAST_COVERED = 0.1;

const nearest = (at, width) => Math.min(width - 1, Math.max(0, Math.round(at)));

/** A displacement: for each pixel, how far its content has moved to the right and down. */
const still = () => ({ x: new Float64Array(AREA), y: new Float64Array(AREA) });
const originOf = ({ x, y }, index) =>
  nearest(Math.floor(index / WIDTH) - y[index], WIDTH) * WIDTH + nearest((index % WIDTH) - x[index], WIDTH);

const seenAfter = (move, map) => map.map((_, index) => map[originOf(move, index)]);

/** Combines two displacements. */
const chained = (first, then) => ({
  x: then.x.map((way, index) => way + first.x[originOf(then, index)]),
  y: then.y.map((way, index) => way + first.y[originOf(then, index)]),
});

const inverse = (marks) => marks.map((mark) => 1 - mark);

/** Moves content towards marked pixels by the needed distance, along the gradient of the blurred marks. */
function lead(move, needs, marks, spread) {
  if (!needs.some((need) => need > 0)) return;
  const ways = smoothOver(needs, spread);
  const slope = blur(marks, spread);
  // Normalised to 1 at a straight edge.
  const scale = Math.sqrt(2 * Math.PI * varianceOf(spread)) / 2;
  for (let row = 1; row < WIDTH - 1; row++) {
    for (let index = row * WIDTH + 1; index < (row + 1) * WIDTH - 1; index++) {
      move.x[index] += scale * ways[index] * (slope[index + 1] - slope[index - 1]);
      move.y[index] += scale * ways[index] * (slope[index + WIDTH] - slope[index - WIDTH]);
    }
  }
}

/** How far the picture should grow in open cells that it doesn't cover enough. */
function lackOf(isInside, openCells) {
  const lack = new Float64Array(AREA);
  for (const pixels of openCells) {
    let covered = 0;
    for (const index of pixels) covered += isInside[index];
    const missing = LEAST_COVERED - covered / pixels.length;
    if (missing <= 0) continue;
    // Half a pixel more, for rounding errors.
    for (const index of pixels) lack[index] = Math.max(lack[index], 0.5 + missing * Math.sqrt(pixels.length));
  }
  return lack;
}

/** A picture's outline in a field. */
function outlineOf(colors) {
  return new Uint8Array(AREA).map((_, index) => {
    const corner = 2 * (Math.floor(index / WIDTH) * SIDE + (index % WIDTH));
    const four = [corner, corner + 1, corner + SIDE, corner + SIDE + 1];
    return Number(four.reduce((sum, pixel) => sum + colors[4 * pixel + 3], 0) > 2 * 255);
  });
}

/** The part of an outline that a round brush can reach (a morphological opening). */
function withoutStrokes(outline) {
  const isNearEdge = depthsOf(outline).map((depth) => Number(depth < STROKE));
  return depthsOf(isNearEdge).map((way, index) => Number(outline[index] && way < STROKE));
}

/** How far strokes have to move out of closed cells, except those that extend far into them. */
function excessOf(isOutside, exits) {
  const excess = new Float64Array(AREA);
  eachPart(isOutside, WIDTH, 1, (part) => {
    if (part.some((index) => exits[index] > STROKE)) return;
    for (const index of part) excess[index] = exits[index];
  });
  return excess;
}

/**
 * Bends a whole picture smoothly until it is outside the closed cells and covers the open ones. `boards` has a boolean
 * for each cell, true if it is open.
 */
export function bend(colors, boards) {
  const isClosed = new Uint8Array(AREA);
  const openCells = [];
  for (const board of boards) {
    for (const [cell, pixels] of cellsOf(Math.sqrt(board.length), WIDTH).entries()) {
      if (board[cell]) openCells.push(pixels);
      else for (const index of pixels) isClosed[index] = 1;
    }
  }
  const exits = depthsOf(isClosed);
  const outline = outlineOf(colors);
  const body = withoutStrokes(outline);
  let move = still();
  for (const [round, spread] of [...OUTLINE_ROUNDS, ...STROKE_ROUNDS].entries()) {
    const isInside = seenAfter(move, outline);
    const isOutside = isInside.map((inside, index) => inside * isClosed[index]);
    const lack = lackOf(isInside, openCells);
    if (!isOutside.includes(1) && !lack.some(Boolean)) break;
    const next = still();
    if (round < OUTLINE_ROUNDS.length) {
      const isBody = seenAfter(move, body);
      const excess = depthsOf(isBody).map((depth, index) => depth * isClosed[index]);
      lead(next, excess, isBody, spread);
      lead(next, lack, inverse(isBody), spread);
    } else {
      lead(next, excessOf(isOutside, exits), inverse(isClosed), spread);
      lead(next, lack, lack.map(Math.sign), spread);
    }
    move = chained(move, next);
  }
  return redraw(colors, move);
}

/** A picture's colours after a displacement. */
function redraw(colors, { x, y }) {
  const result = new Uint8Array(colors.length);
  for (let row = 0; row < SIDE; row++) {
    for (let column = 0; column < SIDE; column++) {
      const at = (row >> 1) * WIDTH + (column >> 1);
      const from = 4 * (nearest(row - 2 * y[at], SIDE) * SIDE + nearest(column - 2 * x[at], SIDE));
      result.set(colors.subarray(from, from + 4), 4 * (row * SIDE + column));
    }
  }
  return result;
}
