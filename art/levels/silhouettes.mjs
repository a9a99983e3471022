import { readFileSync } from "node:fs";

/** The boards of the picture levels by level number, from 1 on: rows of booleans, true where a cell is open. */
const drawn = readFileSync(new URL("first-levels.txt", import.meta.url), "utf8")
  .trim()
  .split("\n\n")
  .map((block) => block.split("\n").slice(1));

export const silhouettes = drawn.map((rows) => rows.map((row) => [...row].map((cell) => cell === "#")));
