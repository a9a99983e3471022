import { array, minLength, object, optional, pipe } from "valibot";
import { positive, whole } from "../../base/number-schemas";
import type { Random } from "../../base/random";
import { type ConfigOf, configRecord } from "../../config/config-record";
import { monthPicture } from "./challenge-pictures";

const tiers = pipe(array(positive), minLength(1));

/** How many items pieces carry in the daily challenge, and how many finished days earn a month's pictures. */
export const GameDailyChallengeConfig = configRecord(
  "game_challenge_config",
  object({
    /** Each tier starts at this number of finished days, including the one being played. */
    round: optional(tiers, [1, 2, 4, 10]),
    /** For each tier, the number of pieces over which the missing items are spread. */
    candidates: optional(tiers, [15, 20, 30, 40]),
    taskStep: optional(pipe(array(whole), minLength(4)), [1, 3, 10, 24]),
  }),
);
export type GameDailyChallengeConfig = ConfigOf<typeof GameDailyChallengeConfig>;

/** How many items the next piece carries. A fraction is rounded up with that probability. */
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

/** The pictures earned with this many finished days in a month. */
export const getCompletedIcons = (
  { taskStep }: GameDailyChallengeConfig,
  month: number,
  finishedDays: number,
): string[] =>
  taskStep
    .slice(0, 4)
    .filter((days) => finishedDays >= days)
    .map((_, index) => monthPicture(month, index + 1));
