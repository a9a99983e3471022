import { object, optional } from "valibot";
import { whole } from "../../base/number-schemas";
import { type ConfigOf, configRecord } from "../config-record";

/** How long a player sends the detailed reports of the endless game. */
export const AnalysisConfig = configRecord(
  "analysis_config",
  object({
    /** The last active day on which each report is sent: 0 for never, 100 or more for always. */
    candidatesRefresh: optional(whole, 0),
    placeBlock: optional(whole, 0),
    /** Reports stop after this many placed pieces, counted over all games. */
    stepLimit: optional(whole, 100),
  }),
);
export type AnalysisConfig = ConfigOf<typeof AnalysisConfig>;

export function isReported(
  config: AnalysisConfig,
  report: "candidatesRefresh" | "placeBlock",
  stepCount: number,
  activeDays: number,
): boolean {
  const lastDay = config[report];
  return stepCount <= config.stepLimit && lastDay > 0 && (lastDay >= 100 || activeDays <= lastDay);
}
