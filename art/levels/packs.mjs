import { toPack } from "../kit/archive.mjs";
import { levelPictures } from "./pictures.mjs";
import { LEVELS_A_PACK, readTraces } from "./traces.mjs";

const TOTAL = 1000;
/** The lesson uses the board of this level. */
const LESSON = 177;

/** The first and the last level of each pack that is downloaded. */
export const packRanges = Array.from({ length: TOTAL / LEVELS_A_PACK - 1 }, (_, index) => {
  const from = (index + 1) * LEVELS_A_PACK + 1;
  return [from, from + LEVELS_A_PACK - 1];
});

const drawAll = (traces) =>
  Object.assign({}, ...Array.from(traces, ([number, trace]) => levelPictures(number, trace)));

export const makePack = (from) => toPack(drawAll(readTraces(from)), 0);

/** The pictures that are included in the game: those of the first levels and of the lesson. */
export const packagedPictures = () => {
  const [[start]] = packRanges.filter(([from, to]) => from <= LESSON && LESSON <= to);
  return { ...drawAll(readTraces(1)), ...levelPictures(LESSON, readTraces(start).get(LESSON)) };
};
