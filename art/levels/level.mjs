import { cut } from "./cut.mjs";
import { countParts } from "./parts.mjs";

/** A board's bits, eight to a byte, the first one highest, in base64. */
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

/** A board that falls apart may need a piece more or less than others of its size. */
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

/** The level whose pieces fill the open cells of a board. Of so many `cuts` it takes the one whose colours suit best. */
export function toLevel(id, open, colours, /** @type {any} */ { ids, cuts, ...rules }, random) {
  const [{ pieces, numbers }] = Array.from({ length: cuts }, () => {
    const pieces = cutWell(open, rules, random);
    const numbers = paint(pieces, colours, ids);
    const ranks = numbers.map((number) => colours.indexOf(number % 6));
    const average = ranks.reduce((sum, rank) => sum + rank) / ranks.length;
    // The piece with the highest number comes last in the tray.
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
 * A piece's id chooses its colour, and the one that is placed last gives the whole picture its own. So pieces get the
 * colours that suit the picture best, different ones where they touch, and the best one comes last in the tray.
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

/** On a plane some piece always touches at most five others: painted last, it still finds a colour. */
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
