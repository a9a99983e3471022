import { type Random, randomItem } from "../base/random";
import type { BestScoreType } from "../storage/preference-operations";

/** Titles for a new best score, the same in every language. */
export const bestScoreTitles: Readonly<Record<BestScoreType, string>> = {
  total: "BEST EVER",
  monthly: "BEST THIS MONTH",
  weekly: "BEST THIS WEEK",
};

const praise = [
  "PHENOMENAL",
  "MARVELLOUS",
  "STELLAR",
  "WONDERFUL",
  "SPECTACULAR",
  "LOVELY",
  "FABULOUS",
  "REMARKABLE",
];
let last = "";

/** A title for a game without a new best score, never the same twice in a row. */
export function getGameOverRandomTitle(random: Random): string {
  last = randomItem(
    random,
    praise.filter((word) => word !== last),
  ) as string;
  return last;
}
