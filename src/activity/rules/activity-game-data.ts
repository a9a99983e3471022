import { array, type InferOutput, object, pipe, readonly, record, regex, string } from "valibot";
import { count } from "../../base/number-schemas";
import { storedKey } from "../../storage/stored-key";
import { type BAActivity, type BALevel, levelType } from "./activity";

const texts = pipe(array(string()), readonly());

/** An unfinished level. */
const activityGameData = object({
  /** The ids of the activity and the level, and the level's type: together they identify it. */
  a_i: string(),
  l_i: string(),
  l_t: levelType,
  /** The cells of the board. */
  b_d: texts,
  step: count,
  score: count,
  /** The pieces in their saved form. */
  c_l: texts,
  /** How many of each item are still to be collected. */
  c_m: record(pipe(string(), regex(/^\d+$/)), count),
  /** In milliseconds. */
  duration: count,
});

export type ActivityGameData = InferOutput<typeof activityGameData>;

export const currentActivityGame = storedKey("current_activity_game", activityGameData);

export const belongsTo = (
  { a_i, l_i, l_t }: ActivityGameData,
  { id }: BAActivity,
  { levelId, type }: BALevel,
): boolean => a_i === id && l_i === levelId && l_t === type;
