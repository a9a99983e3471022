import { type Random, randomItem } from "../base/random";
import type { BestScoreType } from "../storage/preference-operations";
import { S } from "../texts/s";

/** The names of the bests, the same in every language. */
export const bestScoreTitles: Readonly<Record<BestScoreType, string>> = {
  total: "BEST EVER",
  monthly: "BEST THIS MONTH",
  weekly: "BEST THIS WEEK",
};

/** From faint to high. */
const praise = [
  "LOVELY",
  "WONDERFUL",
  "FABULOUS",
  "REMARKABLE",
  "MARVELLOUS",
  "STELLAR",
  "SPECTACULAR",
  "PHENOMENAL",
];
/** So many words fit any score. */
const choice = 3;
/** Who has reached less so far has this before them. */
const firstGoal = 1500;
let last = "";

/** Never the same word twice in a row. */
export function randomPraise(random: Random, words: readonly string[] = praise): string {
  last = randomItem(
    random,
    words.filter((word) => word !== last),
  ) as string;
  return last;
}

/**
 * Praise for a game that beat no best: the nearer it came to the player's best, the higher. Far from it there is
 * nothing to praise, and the title says only how the game ended.
 */
export function getGameOverRandomTitle(random: Random, score: number, best: number): string {
  const share = Math.min(1, score / Math.max(best, firstGoal));
  if (share < 0.1) return S.game_over_no_space;
  const first = Math.round(share * (praise.length - choice));
  return randomPraise(random, praise.slice(first, first + choice));
}
