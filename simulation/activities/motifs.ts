import { readFileSync } from "node:fs";

/** Pictures of a garden, drawn by their left halves. p and q stand for colours that change from level to level. */
export const motifs: readonly (readonly string[])[] = readFileSync("simulation/activities/motifs.txt", "utf8")
  .trim()
  .split("\n\n")
  .map((picture) => {
    const [, ...halves] = picture.split("\n");
    return halves.map((half) => half + [...half].reverse().join(""));
  });
