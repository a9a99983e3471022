import { array, minLength, object, optional, pipe } from "valibot";
import { positive, whole } from "../../base/number-schemas";
import type { Random } from "../../base/random";
import { type ConfigOf, configRecord } from "../../config/config-record";
import { monthPicture } from "./challenge-pictures";

const tiers = pipe(array(positive), minLength(1));

/** How generous the daily challenge is, and how many days of a month earn its pictures. */
export const GameDailyChallengeConfig = configRecord(
  "game_challenge_config",
  object({
    /** From so many finished days on, the next one included, each tier holds. */
    round: optional(tiers, [1, 2, 4, 10]),
    /** Over so many pieces the rest of the items is spread in each tier. */
    candidates: optional(tiers, [15, 20, 30, 40]),
    taskStep: optional(pipe(array(whole), minLength(4)), [1, 3, 10, 24]),
  }),
);
export type GameDailyChallengeConfig = ConfigOf<typeof GameDailyChallengeConfig>;

/** How many items the next piece carries. What doesn't come out even is left to chance. */
export function getRandomCoinForCandidate(
  { round, candidates }: GameDailyChallengeConfig,
  remaining: number,
  finishedDays: number,
  random: Random,
): number {
  if (remaining < 1) return 0;
  const reached = round.findLastIndex((from) => from <= finishedDays + 1);
  const tier = reached < 0 ? round.length - 1 : reached;
  const share = remaining / (candidates[tier] ?? candidates.at(-1) ?? 1);
  const sure = Math.floor(share);
  return random() <= share - sure ? sure + 1 : sure;
}

/** The pictures that so many finished days of a month have earned. */
export const getCompletedIcons = (
  { taskStep }: GameDailyChallengeConfig,
  month: number,
  finishedDays: number,
): string[] =>
  taskStep
    .slice(0, 4)
    .filter((days) => finishedDays >= days)
    .map((_, index) => monthPicture(month, index + 1));
