import { type Random, randomInt } from "../base/random";
import type { GameTheme } from "./game-theme";

/** Cycles through the block styles of the current skin, from a random start, so that pieces dealt together differ. */
export function styleCounter(skin: () => GameTheme, random: Random): () => number {
  let dealt = randomInt(random, skin().blockStyleTypes.length);
  return () => ++dealt % skin().blockStyleTypes.length;
}
