import { cut } from "./cut.mjs";
import { countParts } from "./parts.mjs";

/** A board's bits as base64, with the first one as the highest bit. */
function toShape(rows) {
  const bits = rows.flat().map(Number);
  const bytes = Array.from({ length: Math.ceil(bits.length / 8) }, (_, byte) =>
    Array.from({ length: 8 }, (_, bit) => bits[byte * 8 + bit] ?? 0).reduce((sum, bit) => sum * 2 + bit),
  );
  return { r: rows.length, c: rows[0].length, d: Buffer.from(bytes).toString("base64") };
}

/** In cells. */
const SMALLEST = 4;
const LARGEST = 20;

/** Boards with separate parts may need one piece more or less than others of their size. */
function cutWell(open, { piece, fewest, most, longest }, random) {
  const cells = open.flat().filter(Boolean).length;
  const least = Math.max(fewest, countParts(open.flat(), open.length));
  let first;
  for (const more of [0, 1, -1, 2, -2, 3]) {
    const count = Math.min(most, Math.max(least, Math.round(cells / piece) + more));
    const pieces = cut(open, { count, least: SMALLEST, longest }, random);
    if (pieces.every(({ length }) => length >= SMALLEST && length <= LARGEST)) return pieces;
    first ??= pieces;
  }
  return first;
}

/** Cuts the open cells of a board into pieces. Of several `cuts`, it takes the one with the best colours. */
export function toLevel(id, open, colours, /** @type {any} */ { ids, cuts, ...rules }, random) {
  const [{ pieces, numbers }] = Array.from({ length: cuts }, () => {
    const pieces = cutWell(open, rules, random);
    const numbers = paint(pieces, colours, ids);
    const ranks = numbers.map((number) => colours.indexOf(number % 6));
    const average = ranks.reduce((sum, rank) => sum + rank) / ranks.length;
    // The piece with the highest number is last in the tray.
    return { pieces, numbers, misfit: average + ranks[numbers.indexOf(Math.max(...numbers))] };
  }).sort((a, b) => a.misfit - b.misfit);
  const candidates = pieces
    .map((piece, index) => {
      const [top, bottom] = range(piece.map(([row]) => row));
      const [left, right] = range(piece.map(([, column]) => column));
      const box = Array.from({ length: bottom - top + 1 }, () => Array(right - left + 1).fill(false));
      for (const [row, column] of piece) box[row - top][column - left] = true;
      return { id: numbers[index], shape: toShape(box), tr: top, tl: left };
    })
    .sort((a, b) => a.id - b.id);
  const walls = open.map((row) => row.map((isOpen) => !isOpen));
  return { id, maskPath: `level_${id}`, shape: toShape(walls), candidates };
}

const range = (values) => [Math.min(...values), Math.max(...values)];

/**
 * A piece's id determines its colour, and the last piece that is placed determines that of the whole picture. So this
 * chooses colours that suit the picture, different ones for neighbours, and the best one for the last piece in the tray.
 */
function paint(pieces, colours, { first, last }) {
  const touch = (a, b) =>
    a.some(([row, column]) => b.some(([r, c]) => Math.abs(row - r) + Math.abs(column - c) === 1));
  const around = pieces.map((piece) =>
    [...pieces.keys()].filter((other) => pieces[other] !== piece && touch(piece, pieces[other])),
  );
  const [best] = colours;
  const free = Array.from({ length: 6 }, () => []);
  for (let id = first; id <= last; id++) free[id % 6].push(id);
  const highest = free[best].at(-1);
  const ids = [];
  for (const index of lastToFirst(around)) {
    const taken = new Set(around[index].map((other) => ids[other] % 6));
    const findFree = (end) => colours.find((colour) => !taken.has(colour) && free[colour][0] <= end);
    const colour = findFree(highest) ?? findFree(last);
    ids[index] = free[colour].shift();
  }
  if (!ids.includes(highest)) ids[ids.findLastIndex((id) => id % 6 === best)] = highest;
  return ids;
}

/** In a planar map, one piece always touches at most five others. Coloured last, it still has one of six colours left. */
function lastToFirst(around) {
  const left = new Set(around.keys());
  const order = [];
  while (left.size) {
    const touching = (index) => around[index].filter((other) => left.has(other)).length;
    const [freest] = [...left].sort((a, b) => touching(a) - touching(b));
    left.delete(freest);
    order.unshift(freest);
  }
  return order;
}
