import { cut } from "./cut.mjs";

/** A board's bits, eight to a byte, the first one highest, in base64. */
function toShape(rows) {
  const bits = rows.flat().map(Number);
  const bytes = Array.from({ length: Math.ceil(bits.length / 8) }, (_, byte) =>
    Array.from({ length: 8 }, (_, bit) => bits[byte * 8 + bit] ?? 0).reduce((sum, bit) => sum * 2 + bit),
  );
  return { r: rows.length, c: rows[0].length, d: Buffer.from(bytes).toString("base64") };
}

/** The level whose pieces fill the open cells of a board. */
export function toLevel(id, open, { piece, fewest, most, longest, firstId }, random) {
  const cells = open.flat().filter(Boolean).length;
  const count = Math.min(most, Math.max(fewest, Math.round(cells / piece)));
  const pieces = cut(open, { count, least: 4, longest }, random);
  // The most even way to paint them has the lowest numbers.
  const [ids] = Array.from({ length: 10 }, () => paint(pieces, firstId, random)).sort(
    (a, b) => Math.max(...a) - Math.max(...b),
  );
  const candidates = pieces
    .map((piece, index) => {
      const [top, bottom] = range(piece.map(([row]) => row));
      const [left, right] = range(piece.map(([, column]) => column));
      const box = Array.from({ length: bottom - top + 1 }, () => Array(right - left + 1).fill(false));
      for (const [row, column] of piece) box[row - top][column - left] = true;
      return { id: ids[index], shape: toShape(box), tr: top, tl: left };
    })
    .sort((a, b) => a.id - b.id);
  const walls = open.map((row) => row.map((isOpen) => !isOpen));
  return { id, maskPath: `level_${id}`, shape: toShape(walls), candidates };
}

const range = (values) => [Math.min(...values), Math.max(...values)];

/** A piece's id chooses one of six colours. Pieces that touch get different ones, as evenly as that goes. */
function paint(pieces, firstId, random) {
  const touch = (a, b) =>
    a.some(([row, column]) => b.some(([r, c]) => Math.abs(row - r) + Math.abs(column - c) === 1));
  const around = pieces.map((piece) =>
    [...pieces.keys()].filter((other) => pieces[other] !== piece && touch(piece, pieces[other])),
  );
  const used = Array(6).fill(0);
  const ids = [];
  for (const index of lastToFirst(around)) {
    const taken = new Set(around[index].map((other) => ids[other] % 6));
    const colors = [0, 1, 2, 3, 4, 5].filter((color) => !taken.has(color));
    const fewest = Math.min(...colors.map((color) => used[color]));
    const fitting = colors.filter((color) => used[color] === fewest);
    const color = fitting[Math.floor(random() * fitting.length)];
    ids[index] = color + 6 * (used[color] + (color < firstId ? 1 : 0));
    used[color] += 1;
  }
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
