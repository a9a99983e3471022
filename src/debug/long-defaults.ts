import { ActivityResConfig } from "../activity/rules/activity-resource-config";
import { builtInLevels } from "../puzzle/difficulty/difficult-levels";

const remoteLevels = ["daily-diff", ...Array.from({ length: 12 }, (_, index) => `diff-${index}`)];

/** Defaults that remote configuration can replace, but which are too long to load at every player's start. */
export const longDefaults: Readonly<Record<string, string>> = {
  diff_level_config: JSON.stringify(
    Object.fromEntries(remoteLevels.map((name) => [name, Object.fromEntries(builtInLevels.get(name) ?? [])])),
  ),
  activity_res: JSON.stringify(ActivityResConfig.fallback),
};
