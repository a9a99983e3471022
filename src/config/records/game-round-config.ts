import { array, boolean, check, minLength, object, optional, pipe, tuple } from "valibot";
import { positive, whole } from "../../base/number-schemas";
import { type ConfigOf, configRecord } from "../config-record";

const positives = pipe(array(positive), minLength(1));

/** The length of the endless game's rounds, and the strip that multiplies the reward of each. */
export const GameRoundConfig = configRecord(
  "game_round_config",
  pipe(
    object({
      /** The points that each of the first rounds takes. */
      dScoreStep: optional(positives, [200, 600, 1200, 1500]),
      rewardMultiAnim: optional(boolean(), false),
      /** For each segment of the strip its multiplier, its two colours (0xAARRGGBB) and its relative width. */
      rewardMultiL: optional(positives, [5, 3, 10, 7, 2]),
      rewardMultiC: optional(array(tuple([whole, whole])), [
        [0xff00c736, 0xff009619],
        [0xffa8d200, 0xff6fa600],
        [0xffee3611, 0xffd91907],
        [0xfffbc800, 0xfff59700],
        [0xfffbc800, 0xfff5bd00],
      ]),
      rewardMultiW: optional(positives, [1, 1, 1, 1, 1]),
    }),
    check(
      ({ rewardMultiL, rewardMultiC, rewardMultiW }) =>
        rewardMultiL.length === rewardMultiC.length && rewardMultiL.length === rewardMultiW.length,
      "Segments without a multiplier, colours or width",
    ),
  ),
);
export type GameRoundConfig = ConfigOf<typeof GameRoundConfig>;

/** The round, with the share of it that is already scored: 2.5 is halfway through the second round. */
export function getProgress({ dScoreStep }: GameRoundConfig, score: number): number {
  let rest = score;
  for (let round = 1; ; round++) {
    const points = dScoreStep[round - 1] ?? round * 500;
    if (rest <= points) return round + rest / points;
    rest -= points;
  }
}
