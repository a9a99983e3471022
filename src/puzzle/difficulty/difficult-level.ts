import { check, number, object, pipe, record, string, transform } from "valibot";
import { shapeFamilyKeys } from "./shape-family-keys";

/** How rare each shape family is: its chance of being drawn is proportional to 1 ÷ its value. */
export type CandidateConf = ReadonlyMap<string, number>;

export interface DifficultLevel {
  readonly name: string;
  readonly candidateConf: CandidateConf;
}

export const candidateConfSchema = pipe(
  record(string(), number()),
  transform((values): CandidateConf => new Map(Object.entries(values))),
  check((conf) => shapeFamilyKeys.some((key) => (conf.get(key) ?? 0) > 0), "A level without a shape to draw"),
);

export const difficultLevelSchema = pipe(
  object({ name: string(), conf: candidateConfSchema }),
  transform(({ name, conf }): DifficultLevel => ({ name, candidateConf: conf })),
);
