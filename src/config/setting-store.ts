import { action, observable, runInAction } from "mobx";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";

/** The player's and the testers' settings. */
export class SettingStore {
  @observable accessor isEnabledSoundEffects = false;
  @observable accessor isEnabledVibrationEffects = false;
  @observable accessor isDebug = false;
  /** Shows on the canvas of each new classic game how its pieces are dealt. */
  @observable accessor debugDifficultyVisible = false;
  /** Simulates that no rewarded video is available, until the app restarts. */
  @observable accessor noRewardAd = false;

  constructor(
    private readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">,
    /** An earlier build may have had the tools, and their settings may still be on. */
    private readonly hasDebugTools: boolean,
  ) {
    void this.load();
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

  @action setNoRewardAd(value: boolean): void {
    this.noRewardAd = value;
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
      this.isDebug = this.hasDebugTools && debug;
      this.debugDifficultyVisible = this.hasDebugTools && debugInfo;
    });
  }
}
