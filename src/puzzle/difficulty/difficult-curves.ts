import { type DifficultCurveV2, makeCurve } from "./difficult-curve-v2";
import { builtInLevels } from "./difficult-levels";

export const curve = (name: string, configs: Readonly<Record<number, string>>): DifficultCurveV2 =>
  makeCurve(builtInLevels, name, configs);

/** By round of the endless game. */
export const endlessDefaultCurve = curve("diff_curve_12_14_round", {
  1: "diff-12",
  2: "diff-12-14-0.1",
  4: "diff-12-14-0.25",
  6: "diff-12-14-0.5",
  11: "diff-14",
});

/** By step of the daily challenge. */
export const dailyDefaultCurve = curve("daily_default", { 0: "daily-diff" });
