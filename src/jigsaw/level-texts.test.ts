import { readFileSync } from "node:fs";
import sharp from "sharp";
import { expect, test } from "vitest";

interface Shape {
  r: number;
  c: number;
  d: string;
}
interface Level {
  id: number;
  maskPath: string;
  shape: Shape;
  candidates: { id: number; shape: Shape; tr: number; tl: number }[];
}
interface Catalogue {
  candidates: string[];
}

const read = (name: string) => JSON.parse(readFileSync(`public/assets/levels/${name}.json`, "utf8"));

function cellsOf({ r, c, d }: Shape): number[][] {
  const bits = [...Buffer.from(d, "base64")].flatMap((byte) =>
    Array.from(byte.toString(2).padStart(8, "0"), Number),
  );
  return Array.from({ length: r }, (_, row) => bits.slice(row * c, (row + 1) * c));
}

/** Places every piece where it belongs, and lists what is wrong with the level. */
function faultsOf(level: Level): string[] {
  const board = cellsOf(level.shape);
  const faults = new Set<string>();
  for (const { shape, tr, tl } of level.candidates) {
    const piece = cellsOf(shape);
    const columns = piece[0]?.map((_, column) => piece.map((row) => row[column])) ?? [];
    const sides = [piece[0], piece.at(-1), columns[0], columns.at(-1)];
    if (!sides.every((side) => side?.includes(1))) faults.add("a box is not tight");
    if (!isConnected(piece)) faults.add("a piece falls apart");
    piece.forEach((row, r) => {
      row.forEach((cell, c) => {
        if (!cell) return;
        const target = board[tr + r];
        if (target?.[tl + c] !== 0) faults.add("a piece lies on a wall or on another piece");
        else target[tl + c] = 1;
      });
    });
  }
  if (board.flat().includes(0)) faults.add("a cell stays open");
  if (new Set(level.candidates.map(({ id }) => id)).size < level.candidates.length) faults.add("ids repeat");
  if (level.maskPath !== `level_${level.id}`) faults.add("another level's picture");
  return [...faults];
}

function isConnected(cells: number[][]): boolean {
  const left = new Set(cells.flatMap((row, r) => row.flatMap((cell, c) => (cell ? [`${r} ${c}`] : []))));
  const reach = (r: number, c: number): void => {
    if (!left.delete(`${r} ${c}`)) return;
    reach(r - 1, c);
    reach(r + 1, c);
    reach(r, c - 1);
    reach(r, c + 1);
  };
  const [first = "0 0"] = left;
  const [row = 0, column = 0] = first.split(" ").map(Number);
  reach(row, column);
  return left.size === 0;
}

const within = (value: number, least: number, most: number) => value >= least && value <= most;

test.each([
  { name: "block_jigsaw_configs", pieces: [4, 12], cells: [1, 20], open: [16, 100], ids: [0, 16] },
  { name: "override_block_jigsaw_configs", pieces: [3, 38], cells: [4, 21], open: [28, 284], ids: [1, 79] },
] as const)("every level of $name is solved by its pieces", ({ name, pieces, cells, open, ids }) => {
  const levels: Level[] = read(name);
  const broken = levels.flatMap((level) => {
    const sizes = level.candidates.map(({ shape }) => cellsOf(shape).flat().filter(Boolean).length);
    const fits =
      within(sizes.length, pieces[0], pieces[1]) &&
      sizes.every((size) => within(size, cells[0], cells[1])) &&
      within(
        sizes.reduce((sum, size) => sum + size),
        open[0],
        open[1],
      ) &&
      level.candidates.every(({ id }) => within(id, ids[0], ids[1]));
    const faults = [...faultsOf(level), ...(fits ? [] : [`out of bounds: ${sizes}`])];
    return faults.length ? [{ id: level.id, faults }] : [];
  });
  expect(broken).toEqual([]);
});

test("every level has its board, including the lesson", () => {
  const levels: Level[] = read("block_jigsaw_configs");
  expect(levels.map(({ id }) => id)).toEqual(Array.from({ length: 1000 }, (_, index) => index + 1));
  expect(levels[176]?.shape.d).toBe("/8eAwAAAIBgGAYB/8A==");
  // Every fifth level has no large board.
  const large: Level[] = read("override_block_jigsaw_configs");
  expect(large.map(({ id }) => id)).toEqual(levels.map(({ id }) => id).filter((id) => id % 5 !== 1));
});

test("the outline of a picture matches the cells of each of its boards", async () => {
  const lists = ["block_jigsaw_configs", "override_block_jigsaw_configs"].map((name): Level[] => read(name));
  const broken: string[] = [];
  for (let id = 1; id <= 50; id++) {
    const picture = sharp(`public/assets/images/levels/level_${id}.png`).extractChannel("alpha");
    const { data, info } = await picture.raw().toBuffer({ resolveWithObject: true });
    for (const { shape } of lists.flatMap((list) => list.find((level) => level.id === id) ?? [])) {
      const side = info.width / shape.c;
      cellsOf(shape).forEach((row, r) => {
        row.forEach((wall, c) => {
          let sum = 0;
          for (let y = r * side; y < (r + 1) * side; y++) {
            for (let x = c * side; x < (c + 1) * side; x++) sum += data[y * info.width + x] ?? 0;
          }
          const share = sum / 255 / side ** 2;
          // A soft edge may extend over the wall.
          if (wall ? share > 0.02 : share < 0.03) broken.push(`${id}: ${r} ${c} of ${shape.c}, ${share}`);
        });
      });
    }
  }
  expect(broken).toEqual([]);
});

test("digit grids consist of connected pieces, numbered in reading order, and none repeats", () => {
  const grids = (read("local_v3") as Catalogue).candidates.filter((id) => !id.startsWith("jigsaw_"));
  const broken = grids.filter((grid) => {
    const digits = grid.split(",").map((row) => Array.from(row, Number));
    const pieces = [...new Set(digits.flat())];
    return !(
      /^([1-6]{5},){4}[1-6]{5}$/.test(grid) &&
      within(pieces.length, 3, 6) &&
      pieces.every((piece, index) => piece === index + 1) &&
      pieces.every((piece) => isConnected(digits.map((row) => row.map((digit) => Number(digit === piece)))))
    );
  });
  expect(broken).toEqual([]);
  expect(new Set(grids).size).toBe(grids.length);
});
