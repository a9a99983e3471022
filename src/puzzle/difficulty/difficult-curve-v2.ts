import { object, optional, record, string } from "valibot";
import { whole } from "../../base/number-schemas";
import { parseConfig } from "../../config/config-record";
import type { DifficultLevel } from "./difficult-level";
import { type DifficultLevels, getLevel } from "./difficult-levels";

type Stage = readonly [from: number, level: DifficultLevel];

/** Sets which level applies from which round or step of a game on. */
export interface DifficultCurveV2 {
  readonly name: string;
  /** In ascending order. */
  readonly config: readonly [Stage, ...Stage[]];
  /** Makes the draws of the player's first endless game repeatable. */
  readonly firstSeed?: number;
  /** The same for all other games. */
  readonly seed?: number;
}

const curveSchema = object({
  name: optional(string(), ""),
  /** Level names by threshold. */
  configs: record(string(), string()),
  firstSeed: optional(whole),
  seed: optional(whole),
});

/** The curve keeps the levels as they are now, even if the table changes later. */
export function makeCurve(
  levels: DifficultLevels,
  name: string,
  configs: Readonly<Record<string, string>>,
): DifficultCurveV2 {
  const [first, ...later] = Object.entries(configs)
    .map(([from, level]): Stage => [parseThreshold(from), getLevel(levels, level)])
    .sort(([a], [b]) => a - b);
  if (!first) throw new RangeError(`Difficulty curve "${name}" without a threshold`);
  return { name, config: [first, ...later] };
}

function parseThreshold(text: string): number {
  if (!/^-?\d+$/.test(text)) throw new SyntaxError(`Difficulty threshold "${text}"`);
  return Number(text);
}

export function parseCurve(levels: DifficultLevels, text: string): DifficultCurveV2 {
  const { name, configs, ...seeds } = parseConfig(curveSchema, text);
  return { ...makeCurve(levels, name, configs), ...seeds };
}

/** Values below the first threshold get the first level, too. */
export function getDifficultLevel({ config }: DifficultCurveV2, value: number): DifficultLevel {
  const [, level] = config.findLast(([from]) => from <= value) ?? config[0];
  return level;
}
