import { readFileSync } from "node:fs";
import { colourNames } from "./colours.mjs";

/**
 * The pictures of the levels in their order. Behind a pictogram's name may stand the least contrast of its lines, the
 * colour that suits it best, and its place on the board in cells: left,top,width,height.
 */
export const catalogue = readFileSync(new URL("pictures.txt", import.meta.url), "utf8")
  .trim()
  .split("\n")
  .map((line) => {
    const [key, ...notes] = line.split(" ");
    const place = notes.find((note) => note.includes(","));
    const contrast = notes.find((note) => /^\d+$/.test(note));
    return {
      key,
      contrast: contrast && Number(contrast),
      colour: notes.find((note) => colourNames.includes(note)),
      place: place?.split(",").map(Number),
    };
  });

/** The larger boards of the second list, by what is left when a level's number is divided by five. */
const largeSides = [20, undefined, 12, 16, 16];

export const largeSideOf = (number) => largeSides[number % 5];
