import { array, boolean, check, maxValue, minValue, object, optional, pipe } from "valibot";
import { whole } from "../../base/number-schemas";
import { type ConfigOf, configRecord } from "../../config/config-record";
import { difficultLevelSchema } from "./difficult-level";

/** The dealer expands a sequence into single stages, so their number has to be limited. */
const longestStage = 1000;

/** How pieces are dealt according to the board. */
export const DynamicDifficultyConfig = configRecord(
  "game_dynamic_difficulty",
  object({
    dynamicBlockOn: optional(boolean(), false),
    /** Boards with fewer filled cells get the pieces of `emptyCurve`. */
    emptyBoardN: optional(whole, 20),
    /** Boards with fewer filled cells get random pieces. */
    middleBoardN: optional(whole, 50),
    emptyCurve: optional(difficultLevelSchema, {
      name: "starting-1",
      conf: {
        "111": 25,
        "1111": 25,
        "11111": 25,
        "11|11": 10,
        "01|11": 35,
        "11|10|10": 35,
        "10|10|11": 35,
        "100|100|111": 25,
        "111|111|111": 8,
      },
    }),
    /** The stages of dealing, in groups: n > 0 is n wipe stages, n < 0 is |n| combine stages. */
    intentSeq: optional(
      pipe(
        array(array(pipe(whole, minValue(-longestStage), maxValue(longestStage)))),
        check((groups) => groups.flat().some((count) => count !== 0), "A sequence without stages"),
      ),
    ),
  }),
);
export type DynamicDifficultyConfig = ConfigOf<typeof DynamicDifficultyConfig>;
