import { readFileSync } from "node:fs";
import { randomFor } from "./random.mjs";

const TOTAL = 1000;
/** Two boards with fewer cells between them are one picture to a player. */
const LEAST_DIFFERENCE = 6;
/** Fuller boards would make too many pieces on the largest of the second list's boards. */
const MOST_OPEN = 71;
/** What follows each other: neighbours of one kind look alike. */
const kinds = ["creature", "creature", "creature", "plant", "creature", "creature", "creature", "building"];

/** The lesson plays on this level's board. */
const lesson = {
  number: 177,
  rows: [
    "..........",
    "###....###",
    "####..####",
    "##########",
    "##########",
    ".########.",
    ".########.",
    ".########.",
    ".########.",
    "..........",
  ],
};

const readBlocks = (file) =>
  readFileSync(new URL(file, import.meta.url), "utf8")
    .trim()
    .split("\n\n")
    .map((block) => block.split("\n"));

const toBoard = (rows) => rows.map((row) => [...row].map((cell) => cell === "#"));

/** The parts of each kind by their place from the top: left halves of rows. */
const parts = readBlocks("parts.txt").map(([name, ...halves]) => {
  const [kind, place] = name.split(" ");
  return { kind, place: Number(place), halves };
});

function combine(kind, random) {
  const halves = [1, 2, 3, 4].flatMap((place) => {
    const choice = parts.filter((part) => part.kind === kind && part.place === place);
    return choice[Math.floor(random() * choice.length)]?.halves ?? [];
  });
  return toBoard(halves.map((half) => half + [...half].reverse().join("")));
}

const countOpen = (board) => board.flat().filter(Boolean).length;

function isConnected(board) {
  const left = new Set(board.flatMap((row, r) => row.flatMap((open, c) => (open ? [10 * r + c] : []))));
  const queue = [Math.min(...left)];
  for (const cell of queue) {
    if (!left.delete(cell)) continue;
    queue.push(cell - 10, cell + 10);
    if (cell % 10 > 0) queue.push(cell - 1);
    if (cell % 10 < 9) queue.push(cell + 1);
  }
  return left.size === 0;
}

/** Each row as a number, whose bits are its open cells. */
const toBits = (board) => board.map((row) => row.reduce((bits, open) => 2 * bits + Number(open), 0));

const onesIn = Array.from({ length: 1024 }, (_, bits) => bits.toString(2).replaceAll("0", "").length);

const difference = (a, b) => a.reduce((sum, bits, row) => sum + onesIn[bits ^ b[row]], 0);

function makeAll() {
  const boards = readBlocks("first-levels.txt").map(([, ...rows]) => toBoard(rows));
  const seen = boards.map(toBits);
  const random = randomFor("picture levels");
  while (boards.length < TOTAL) {
    const number = boards.length + 1;
    const board =
      number === lesson.number ? toBoard(lesson.rows) : combine(kinds[number % kinds.length], random);
    const bits = toBits(board);
    if (!isConnected(board) || countOpen(board) > MOST_OPEN) continue;
    if (seen.some((other) => difference(bits, other) < LEAST_DIFFERENCE)) continue;
    boards.push(board);
    seen.push(bits);
  }
  return boards;
}

/** The boards of the picture levels, the first one that of level 1: rows of cells, true where they are open. */
export const silhouettes = makeAll();
