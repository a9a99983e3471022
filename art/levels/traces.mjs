import { readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { unzipSync, zipSync } from "fflate";

/** Pixels a side of a traced picture: whole ones for each cell of every board. */
export const SIDE = 480;
/** What a pixel of it is. */
export const GROUND = 0;
export const LINE = 1;
export const TILE = 2;

/** So many levels' traces are kept together, as their pictures are downloaded together. */
export const LEVELS_A_PACK = 50;

const LONGEST_RUN = 64;

const fileOf = (first) => join(import.meta.dirname, "traces", `${first}.zip`);

/** Keeps the traces of the levels from `first` on. */
export function writeTraces(first, traces) {
  const files = Object.fromEntries(traces.map((trace, index) => [`${first + index}`, toRuns(trace)]));
  writeFileSync(fileOf(first), zipSync(files, { level: 9, mtime: new Date(1980, 0, 1) }));
}

/** The traces of a pack's levels by their numbers. */
export function readTraces(first) {
  const files = unzipSync(readFileSync(fileOf(first)));
  return new Map(Object.entries(files).map(([number, runs]) => [Number(number), fromRuns(runs)]));
}

/** A byte for each run of equal pixels: their value in its lowest two bits, and how many follow the first one. */
function toRuns(trace) {
  const runs = [];
  for (let start = 0, end = 0; start < trace.length; start = end) {
    while (end < trace.length && trace[end] === trace[start] && end - start < LONGEST_RUN) end++;
    runs.push(4 * (end - start - 1) + trace[start]);
  }
  return Uint8Array.from(runs);
}

function fromRuns(runs) {
  const trace = new Uint8Array(SIDE ** 2);
  let end = 0;
  for (const run of runs) {
    const start = end;
    end += (run >> 2) + 1;
    trace.fill(run & 3, start, end);
  }
  return trace;
}

const boards = new Map();

/** The pixels of each cell of a board, row by row, in a picture with so many pixels a side. */
export function cellsOf(side, width = SIDE) {
  const key = `${side} in ${width}`;
  if (!boards.has(key)) {
    const cell = width / side;
    const cells = Array.from({ length: side ** 2 }, (_, index) => {
      const corner = Math.floor(index / side) * cell * width + (index % side) * cell;
      return new Int32Array(cell ** 2).map((_, at) => corner + Math.floor(at / cell) * width + (at % cell));
    });
    boards.set(key, cells);
  }
  return boards.get(key);
}

/** The board that a picture is played on: rows of cells, true where they are open. */
export function boardOf(trace, side) {
  const open = cellsOf(side).map((pixels) => pixels.some((index) => trace[index] === TILE));
  return Array.from({ length: side }, (_, row) => open.slice(row * side, (row + 1) * side));
}
