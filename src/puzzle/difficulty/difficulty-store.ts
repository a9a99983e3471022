import { observableRef, runInAction } from "mobx";
import type { RemoteConfigUtils } from "../../config/remote-config-utils";
import type { AnalyticsUtil } from "../../reporting/analytics-util";
import { type ActivityDiffCurve, activityDefaultCurves, parseActivityCurves } from "./activity-diff-curve";
import { parseCurve } from "./difficult-curve-v2";
import { dailyDefaultCurve, endlessDefaultCurve } from "./difficult-curves";
import { builtInLevels, withRemoteLevels } from "./difficult-levels";

/** The difficulty curves of all modes, as last received from the remote configuration. */
export class DifficultyStore {
  /** The endless game's levels by round. */
  @observableRef accessor candidateDifficultyScoreConfigs = endlessDefaultCurve;
  /** The daily challenge's levels by step. */
  @observableRef accessor candidateDifficultyDailyScoreConfigs = dailyDefaultCurve;
  activityDiffCurve: ActivityDiffCurve = activityDefaultCurves;
  /** How many big pieces one tray may contain. */
  maxBigCandidate = 1;

  difficultLevels = builtInLevels;

  /** The levels have to be read first, since a curve copies its levels from the table when it is parsed. */
  constructor(
    private readonly remoteConfig: Pick<RemoteConfigUtils, "observeString" | "observeInt">,
    private readonly analytics: Pick<AnalyticsUtil, "logEventEx">,
  ) {
    remoteConfig.observeString(
      "diff_level_config",
      (text) => {
        if (text) this.difficultLevels = withRemoteLevels(this.difficultLevels, text);
      },
      "resetDifficultyLevelFromRemote",
    );
    this.followCurve("diff_curve_config_round", "candidateDifficultyScoreConfigs", "ab_active_difficult");
    this.followCurve(
      "daily_diff_curve_config",
      "candidateDifficultyDailyScoreConfigs",
      "ab_active_daily_difficult",
    );
    remoteConfig.observeString("diff_curve_activity", (text) => {
      if (text) this.activityDiffCurve = parseActivityCurves(this.difficultLevels, text);
    });
    remoteConfig.observeInt("game_max_big_candidate", (value) => {
      this.maxBigCandidate = Math.max(1, value);
    });
  }

  private followCurve(
    key: string,
    field: "candidateDifficultyScoreConfigs" | "candidateDifficultyDailyScoreConfigs",
    event: string,
  ): void {
    const builtIn = this[field].name;
    this.remoteConfig.observeString(key, (text) => {
      if (!text) return;
      const curve = parseCurve(this.difficultLevels, text);
      runInAction(() => {
        this[field] = curve;
      });
      if (curve.name !== builtIn) this.analytics.logEventEx(event, { itemName: curve.name });
    });
  }
}
