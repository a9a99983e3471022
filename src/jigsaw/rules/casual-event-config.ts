import {
  array,
  boolean,
  type InferOutput,
  minLength,
  nullish,
  object,
  pipe,
  string,
  transform,
} from "valibot";
import { positive } from "../../base/number-schemas";

/** A catalogue of levels in the order in which they are played. */
export const casualEventConfig = pipe(
  object({
    /** Part of the key under which the player's progress is stored. */
    name: nullish(string(), ""),
    /** The ids of the levels. */
    candidates: pipe(array(string()), minLength(1)),
    /** The sizes of the groups. The last size repeats. */
    level_step: nullish(pipe(array(positive), minLength(1)), [5, 15, 20]),
    /** Whether each group ends with a reward. */
    need_group: nullish(boolean(), true),
  }),
  transform(({ name, candidates, level_step: levelStep, need_group: needGroup }) => ({
    name,
    candidates,
    levelStep,
    needGroup,
  })),
);

export type CasualEventConfig = InferOutput<typeof casualEventConfig>;

interface LevelGroup {
  /** The index of its first level. */
  readonly start: number;
  /** The index after its last level. */
  readonly end: number;
}

/** Returns the group that a level belongs to, even beyond the catalogue's end. */
export function groupOf({ levelStep }: Pick<CasualEventConfig, "levelStep">, index: number): LevelGroup {
  let start = 0;
  for (const size of levelStep) {
    if (index < start + size) return { start, end: start + size };
    start += size;
  }
  const size = levelStep.at(-1) as number;
  start += size * Math.floor((index - start) / size);
  return { start, end: start + size };
}
