import { action, observable, observableRef, runInAction } from "mobx";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { parseCurve } from "./difficulty/difficult-curve-v2";
import { dailyDefaultCurve, endlessDefaultCurve } from "./difficulty/difficult-curves";
import { builtInLevels, withRemoteLevels } from "./difficulty/difficult-levels";
import type { RemoteConfigUtils } from "./remote-config-utils";

/** The player's and the testers' switches, and the tuning that remote configuration changes during a run. */
export class SettingStore {
  @observable accessor isEnabledSoundEffects = false;
  @observable accessor isEnabledVibrationEffects = false;
  @observable accessor isDebug = false;
  /** Shows on the canvas of each new classic game how its pieces are dealt. */
  @observable accessor debugDifficultyVisible = false;
  /** The endless game's levels by round. */
  @observableRef accessor candidateDifficultyScoreConfigs = endlessDefaultCurve;
  /** The daily challenge's levels by step. */
  @observableRef accessor candidateDifficultyDailyScoreConfigs = dailyDefaultCurve;
  /** How many big pieces one tray may hold. */
  @observable accessor maxBigCandidate = 1;

  private difficultLevels = builtInLevels;

  constructor(
    private readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">,
    private readonly remoteConfig: Pick<RemoteConfigUtils, "observeString" | "observeInt">,
    private readonly analytics: Pick<AnalyticsUtil, "logEventEx">,
  ) {
    void this.load();
    this.followRemoteConfig();
  }

  @action switchSoundEffects(value: boolean): void {
    this.isEnabledSoundEffects = value;
    void this.preferences.write(preferenceKeys.soundEffects, value);
  }

  @action switchVibrationEffects(value: boolean): void {
    this.isEnabledVibrationEffects = value;
    void this.preferences.write(preferenceKeys.vibrationEffects, value);
  }

  @action resetDebug(value: boolean): void {
    this.isDebug = value;
    void this.preferences.write(preferenceKeys.debugEnable, value);
  }

  @action setDebugInfoVisible(value: boolean): void {
    this.debugDifficultyVisible = value;
    void this.preferences.write(preferenceKeys.debugInfoVisible, value);
  }

  private async load(): Promise<void> {
    const [sound, vibration, debug, debugInfo] = await Promise.all([
      this.preferences.read(preferenceKeys.soundEffects),
      this.preferences.read(preferenceKeys.vibrationEffects),
      this.preferences.read(preferenceKeys.debugEnable),
      this.preferences.read(preferenceKeys.debugInfoVisible),
    ]);
    runInAction(() => {
      this.isEnabledSoundEffects = sound ?? true;
      this.isEnabledVibrationEffects = vibration ?? true;
      this.isDebug = debug;
      this.debugDifficultyVisible = debugInfo;
    });
  }

  /** The levels come first: a curve takes its own out of the table when it is read. */
  private followRemoteConfig(): void {
    this.remoteConfig.observeString("diff_level_config", (text) => {
      if (text) this.difficultLevels = withRemoteLevels(this.difficultLevels, text);
    });
    this.followCurve("diff_curve_config_round", "candidateDifficultyScoreConfigs", "ab_active_difficult");
    this.followCurve(
      "daily_diff_curve_config",
      "candidateDifficultyDailyScoreConfigs",
      "ab_active_daily_difficult",
    );
    this.remoteConfig.observeInt("game_max_big_candidate", (value) =>
      runInAction(() => {
        this.maxBigCandidate = Math.max(1, value);
      }),
    );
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
