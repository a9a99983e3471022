import { readFileSync } from "node:fs";

/** Symmetric pictures of a garden, stored as their left halves. p and q are colours that differ between levels. */
export const motifs: readonly (readonly string[])[] = readFileSync("simulation/activities/motifs.txt", "utf8")
  .trim()
  .split("\n\n")
  .map((picture) => {
    const [, ...halves] = picture.split("\n");
    return halves.map((half) => half + [...half].reverse().join(""));
  });
