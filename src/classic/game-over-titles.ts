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
let last: string | undefined;

/**
 * Praise for a game that beat no best, never the same twice in a row: the nearer it came to the player's best, the
 * higher. Far from it there is nothing to praise, and the title says only how the game ended.
 */
export function getGameOverRandomTitle(random: Random, score: number, best: number): string {
  const share = Math.min(1, score / Math.max(best, firstGoal));
  if (share < 0.1) return S.game_over_no_space;
  const first = Math.round(share * (praise.length - choice));
  last = randomItem(
    random,
    praise.slice(first, first + choice).filter((word) => word !== last),
  );
  return last ?? S.game_over_no_space;
}
