import { bend } from "./bending.mjs";
import { drawingOf, rasterise, trimmed } from "./drawings.mjs";
import { eachPart } from "./parts.mjs";
import { LEAST_COVERED, placeOnBoard } from "./placing.mjs";
import { cellsOf, GROUND, LINE, SIDE, TILE } from "./traces.mjs";

const USUAL_SIDE = 10;
const CELL = SIDE / USUAL_SIDE;
/** The share of a tile that has to be visible between the lines. */
const LEAST_SHOWN = 0.07;
/** In cells: smaller parts are removed, since no piece would fit there. */
const LEAST_PART = 4;

/** The width of a line, in cells. */
const LINE_WIDTH = 0.085;
/** The share of a picture that lines may cover. Weak lines are drawn only if there are few others. */
const MOST_INK = 0.11;
const LITTLE_INK = 0.03;
const WEAK = 34;
const LEAST_CONTRAST = 16;
/** In pixels. Smaller specks are removed, and smaller dark spots, such as eyes, are drawn like lines. */
const SPECK = 0.03 * CELL ** 2;
const SPOT = 1.2 * CELL ** 2;
const DARK = 75;

/**
 * Converts a drawing to a picture for tiles: its outline, bent to fit the cells, and lines where its colours meet.
 * `sides` are the sides of its boards.
 */
export async function trace({ key, contrast, place }, sides) {
  const drawing = await paint(drawingOf(key), place);
  // The drawing, cut to cells, determines which ones are open.
  const cut = insideOf(drawing);
  cutToCells(cut, sides, LEAST_COVERED);
  const cutLines = findLines(cut, drawing);
  const limit = contrast ?? limitOf(cutLines, cut);
  const cutTiles = layTiles(cut, drawing, cutLines, limit, (part) => part.length < SPOT);
  // Close cells whose tile would be hidden by lines.
  cutToCells(cutTiles, sides, LEAST_SHOWN);

  const bent = bend(
    drawing,
    sides.map((side) => cellsOf(side).map((pixels) => pixels.some((index) => cut[index]))),
  );
  const isInside = insideOf(bent);
  leaveClosed(isInside, cut, sides);
  eachPart(isInside, SIDE, 1, (part) => {
    if (part.length < SPECK) for (const index of part) isInside[index] = 0;
  });
  // For larger parts, this was decided with the cut drawing.
  const isSpot = (part) =>
    part.length < SPOT / 2 || part.filter((index) => !cutTiles[index]).length > part.length / 2;
  const isTile = layTiles(isInside, bent, findLines(isInside, bent), limit, isSpot);
  showOpen(isTile, isInside, cutTiles, sides);
  leaveClosed(isTile, cutTiles, sides);
  return isTile.map((tile, index) => (tile ? TILE : isInside[index] ? LINE : GROUND));
}

const insideOf = (colors) => new Uint8Array(SIDE ** 2).map((_, index) => Number(colors[4 * index + 3] > 127));

/** Removes what still extends into closed cells. */
function leaveClosed(map, cut, sides) {
  for (const pixels of sides.flatMap((side) => cellsOf(side))) {
    if (!pixels.some((index) => cut[index])) for (const index of pixels) map[index] = 0;
  }
}

/** If too little of an open cell's tile is visible, removes lines there, and then fills it from the cut drawing. */
function showOpen(isTile, isInside, cutTiles, sides) {
  for (const pixels of sides.flatMap((side) => cellsOf(side))) {
    if (!pixels.some((index) => cutTiles[index])) continue;
    for (const map of [isInside, cutTiles]) {
      if (shareOf(pixels, isTile) >= LEAST_SHOWN / 2) break;
      for (const index of pixels) isTile[index] ||= map[index];
    }
  }
}

/** The area of the tiles, between the lines and without specks and dark spots. */
function layTiles(isInside, colors, lines, limit, isSpot) {
  const isTile = isInside.map((inside, index) => Number(inside && lines[index] <= limit));
  eachPart(isTile, SIDE, 1, (part) => {
    const light = part.reduce((sum, index) => sum + brightnessOf(colors, index), 0) / part.length;
    if (part.length < SPECK || (light < DARK && isSpot(part))) for (const index of part) isTile[index] = 0;
  });
  eachPart(isTile, SIDE, 0, (part) => {
    if (part.length < SPECK) for (const index of part) isTile[index] = isInside[index];
  });
  return isTile;
}

/** Renders the drawing at its given place on the board, or where it fits the cells best. */
async function paint(drawing, place) {
  const box = await trimmed(drawing);
  const cells = place ?? (await placeOnBoard(drawing, box));
  const [left, top, width, height] = cells.map((length) => Math.round(length * CELL));
  const pixels = await rasterise(drawing, box, width, height);
  const colors = new Uint8Array(4 * SIDE ** 2);
  for (let row = 0; row < height; row++) {
    const line = pixels.subarray(4 * row * width, 4 * (row + 1) * width);
    colors.set(line, 4 * ((top + row) * SIDE + left));
  }
  return colors;
}

/**
 * Removes the drawing from cells of which it covers less than `least`, until every cell is either closed or well
 * covered. Also removes separate parts that are too small, on larger boards, too.
 */
function cutToCells(map, boards, least) {
  let isDone = false;
  while (!isDone) {
    isDone = true;
    for (const side of boards) {
      const cells = cellsOf(side);
      const shares = cells.map((pixels) => shareOf(pixels, map));
      const isOpen = shares.map((share) => share >= least);
      if (side > USUAL_SIDE) {
        eachPart(isOpen, side, true, (part) => {
          if (part.length < LEAST_PART) for (const cell of part) isOpen[cell] = false;
        });
      }
      for (const [cell, pixels] of cells.entries()) {
        if (isOpen[cell] || shares[cell] === 0) continue;
        for (const index of pixels) map[index] = 0;
        isDone = false;
      }
    }
  }
}

function shareOf(pixels, map) {
  let covered = 0;
  for (const index of pixels) covered += map[index];
  return covered / pixels.length;
}

const brightnessOf = (colors, index) =>
  (77 * colors[4 * index] + 150 * colors[4 * index + 1] + 29 * colors[4 * index + 2]) >> 8;

const differenceOf = (colors, a, b) =>
  0.3 * Math.abs(colors[4 * a] - colors[4 * b]) +
  0.5 * Math.abs(colors[4 * a + 1] - colors[4 * b + 1]) +
  0.2 * Math.abs(colors[4 * a + 2] - colors[4 * b + 2]);

/** Offsets on two circles, with the width of a line as the radius, and half of it. */
const reach = [1, 0.5].flatMap((part) =>
  Array.from({ length: 12 }, (_, hour) => {
    const angle = (hour * Math.PI) / 6;
    const [x, y] = [Math.cos(angle), Math.sin(angle)].map((way) =>
      Math.round(way * part * LINE_WIDTH * CELL),
    );
    return x + y * SIDE;
  }),
);

/** The strength of the line at each pixel. Lines are on the darker side of an edge between two colours. */
function findLines(isInside, colors) {
  const brightness = isInside.map((_, index) => brightnessOf(colors, index));
  const strengths = new Uint8Array(isInside.length);
  for (let index = 0; index < isInside.length; index++) {
    if (!isInside[index]) continue;
    let strength = 0;
    for (const way of reach) {
      const other = index + way;
      if (!isInside[other] || brightness[other] <= brightness[index]) continue;
      strength = Math.max(strength, differenceOf(colors, index, other));
    }
    strengths[index] = strength;
  }
  return strengths;
}

/** Returns the strength above which lines are drawn, so that there aren't too many. */
function limitOf(lines, isInside) {
  const counts = new Uint32Array(256);
  let area = 0;
  for (let index = 0; index < isInside.length; index++) {
    if (!isInside[index]) continue;
    area++;
    counts[lines[index]]++;
  }
  let weakest = 90;
  let ink = counts.subarray(weakest).reduce((sum, count) => sum + count, 0);
  while (weakest > LEAST_CONTRAST && ink < (weakest > WEAK ? MOST_INK : LITTLE_INK) * area) {
    ink += counts[--weakest];
  }
  return weakest;
}
