import { createHash } from "node:crypto";
import { zipSync } from "fflate";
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

/** A pack's file, the same on every machine. Its id follows from what is in it. */
export function makePack([from, to]) {
  const files = silhouettes
    .slice(from - 1, to)
    .map((open, index) => levelPictures(from + index, open))
    .reduce((all, pictures) => Object.assign(all, pictures), {});
  // Pictures are packed already; the earliest date that an archive knows is any machine's.
  const bytes = zipSync(files, { level: 0, mtime: new Date(1980, 0, 1) });
  const hash = createHash("sha256").update(bytes).digest("hex");
  const uuid = [hash.slice(0, 8), hash.slice(8, 12), `8${hash.slice(12, 15)}`, `8${hash.slice(15, 18)}`];
  return { uuid: [...uuid, hash.slice(18, 30)].join("-"), bytes };
}
