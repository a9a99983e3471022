import { toPack } from "../kit/archive.mjs";
import { levelPictures } from "./pictures.mjs";
import { silhouettes } from "./silhouettes.mjs";

const LEVELS_A_PACK = 50;

/** The levels whose pictures come with the game: the first ones, and the lesson's. */
export const packagedLevels = [...Array.from({ length: LEVELS_A_PACK }, (_, index) => index + 1), 177];

/** The first and the last level of each pack that is downloaded. */
export const packRanges = Array.from({ length: silhouettes.length / LEVELS_A_PACK - 1 }, (_, index) => {
  const from = (index + 1) * LEVELS_A_PACK + 1;
  return [from, from + LEVELS_A_PACK - 1];
});

export function makePack([from, to]) {
  const pictures = silhouettes
    .slice(from - 1, to)
    .flatMap((open, index) => Object.entries(levelPictures(from + index, open)));
  return toPack(Object.fromEntries(pictures), 0);
}
