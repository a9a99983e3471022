import { readFileSync } from "node:fs";
import { colourNames } from "./colours.mjs";

/**
 * The levels' pictures, in order. After an icon's name, a line can have the least contrast for lines, the picture's colour,
 * and its place on the board in cells: left,top,width,height.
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

/** The board sizes of the second list, by the level's number modulo five. */
const largeSides = [20, undefined, 12, 16, 16];

export const largeSideOf = (number) => largeSides[number % 5];
