import { array, boolean, check, minLength, object, optional, pipe, tuple } from "valibot";
import { positive, whole } from "../../base/number-schemas";
import { type ConfigOf, configRecord } from "../config-record";

const positives = pipe(array(positive), minLength(1));

/** The length of the endless game's rounds, and the multiplier strip for their rewards. */
export const GameRoundConfig = configRecord(
  "game_round_config",
  pipe(
    object({
      /** The points needed in each of the first rounds. */
      dScoreStep: optional(positives, [200, 600, 1200, 1500]),
      rewardMultiAnim: optional(boolean(), false),
      /** The strip's segments: each has a multiplier, two colours (0xAARRGGBB) and a relative width. */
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

/** The current round plus the completed share of it: 2.5 is halfway through the second round. */
export function getProgress({ dScoreStep }: GameRoundConfig, score: number): number {
  let rest = score;
  for (let round = 1; ; round++) {
    const points = dScoreStep[round - 1] ?? round * 500;
    if (rest <= points) return round + rest / points;
    rest -= points;
  }
}
