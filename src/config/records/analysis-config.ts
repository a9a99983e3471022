import { object, optional } from "valibot";
import { whole } from "../../base/number-schemas";
import { type ConfigOf, configRecord } from "../config-record";

/** For how long a player sends the detailed reports of the endless game. */
export const AnalysisConfig = configRecord(
  "analysis_config",
  object({
    /** Up to which active day each report is sent: 0 for never, from 100 on for ever. */
    candidatesRefresh: optional(whole, 0),
    placeBlock: optional(whole, 0),
    /** Up to how many placed pieces, in all games together, either report is sent. */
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
