import { randomFor } from "../kit/random.mjs";
import { cut } from "./cut.mjs";

const SIDE = 5;
const board = Array.from({ length: SIDE }, () => Array(SIDE).fill(true));

/** The first levels teach how pieces fit together. */
const first = [
  "11222,11222,11333,11333,11333",
  "11111,22221,33321,44321,44321",
  "11122,13332,43332,43335,44555",
];

/** Squares filled by a few pieces: a digit for each cell, numbered in reading order. */
export function digitGrids(total) {
  const random = randomFor("digit grids");
  const grids = new Set(first);
  while (grids.size < total) {
    // Three pieces at first, and up to six later.
    const count = 3 + Math.floor(random() * Math.min(4, 2 + grids.size / 100));
    grids.add(toGrid(cut(board, { count, least: 2, longest: SIDE }, random)));
  }
  return [...grids];
}

function toGrid(pieces) {
  const cells = board.flatMap((row, r) => row.map((_, c) => [r, c]));
  const owners = cells.map(([r, c]) =>
    pieces.findIndex((piece) => piece.some(([y, x]) => y === r && x === c)),
  );
  const order = [...new Set(owners)];
  const digits = owners.map((owner) => order.indexOf(owner) + 1);
  return Array.from({ length: SIDE }, (_, row) => digits.slice(row * SIDE, (row + 1) * SIDE).join("")).join(
    ",",
  );
}
