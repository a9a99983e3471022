import { systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import { CrashlyticsUtils } from "../../reporting/crashlytics-utils";
import { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import { AchievementStore } from "./achievement-store";

export const provideAchievementStore = (): AchievementStore =>
  Injector.provideOnce(
    AchievementStore,
    () =>
      new AchievementStore(
        Injector.provide(SharedPreferenceHelper),
        systemClock,
        Injector.provide(CrashlyticsUtils).recordError,
      ),
  );
