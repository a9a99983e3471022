import { readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { unzipSync, zipSync } from "fflate";

/** The side of a traced picture in pixels, a multiple of all boards' sides. */
export const SIDE = 480;
/** The values of its pixels. */
export const GROUND = 0;
export const LINE = 1;
export const TILE = 2;

/** The number of levels whose traces share a file, and whose pictures share a pack. */
export const LEVELS_A_PACK = 50;

const LONGEST_RUN = 64;

const fileOf = (first) => join(import.meta.dirname, "traces", `${first}.zip`);

/** Stores the traces of the levels from `first` on. */
export function writeTraces(first, traces) {
  const files = Object.fromEntries(traces.map((trace, index) => [`${first + index}`, toRuns(trace)]));
  writeFileSync(fileOf(first), zipSync(files, { level: 9, mtime: new Date(1980, 0, 1) }));
}

/** Reads the traces of a pack's levels, by level number. */
export function readTraces(first) {
  const files = unzipSync(readFileSync(fileOf(first)));
  return new Map(Object.entries(files).map(([number, runs]) => [Number(number), fromRuns(runs)]));
}

/** Run-length encoding, with a byte for each run: the value in its lowest two bits, and the length minus one. */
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

/** The pixels of each cell of a board, row by row, in a picture with this side. */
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

/** The board for a picture: rows of cells, true if they are open. */
export function boardOf(trace, side) {
  const open = cellsOf(side).map((pixels) => pixels.some((index) => trace[index] === TILE));
  return Array.from({ length: side }, (_, row) => open.slice(row * side, (row + 1) * side));
}
