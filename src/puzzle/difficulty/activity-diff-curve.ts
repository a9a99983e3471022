import { object, record, string, unknown } from "valibot";
import { parseConfig } from "../../config/config-record";
import { type DifficultCurveV2, parseCurve } from "./difficult-curve-v2";
import { curve } from "./difficult-curves";
import type { DifficultLevels } from "./difficult-levels";

/** The curves of activity levels, by step. The number of cells filled at a level's start selects one. */
export type ActivityDiffCurve = readonly (readonly [from: number, curve: DifficultCurveV2])[];

export const activityDefaultCurves: ActivityDiffCurve = [
  [
    0,
    curve("activity_default", {
      0: "diff-activity-2",
      12: "diff-activity-1",
      27: "diff-activity-3",
      45: "diff-activity-2",
      57: "diff-activity-1",
    }),
  ],
  [
    22,
    curve("activity_default_1", {
      0: "diff-activity-3",
      15: "diff-activity-2",
      27: "diff-activity-1",
      39: "diff-activity-2",
      57: "diff-activity-3",
      63: "diff-activity-1",
    }),
  ],
];

export const getActivityCurve = (
  curves: ActivityDiffCurve,
  filledCells: number,
): DifficultCurveV2 | undefined => curves.findLast(([from]) => from <= filledCells)?.[1];

const schema = object({ curves: record(string(), unknown()) });

/** Parses {"curves": {"0": a curve, "22": another one}}, whose order matters. */
export function parseActivityCurves(levels: DifficultLevels, text: string): ActivityDiffCurve {
  // Objects sort names that are numbers, so these get a prefix.
  const named = text.replace(/"(\d+)"(?=\s*:\s*\{)/g, '"from $1"');
  return Object.entries(parseConfig(schema, named).curves).map(([from, json]) => [
    Number(from.replace("from ", "")),
    parseCurve(levels, JSON.stringify(json)),
  ]);
}
