import { addressOf } from "../base/address-of";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { TimerUtil } from "../base/timer-util";
import { RemoteConfigUtils } from "../config/remote-config-utils";
import { provideAchievementStore } from "../daily/awards/provide-achievement-store";
import { openPacks } from "../downloads/provide-packs";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { ActivityAwards } from "./activity-awards";
import { ActivityController } from "./activity-controller";
import { ActivityResources } from "./activity-resources";
import { activityListPath } from "./rules/activity-list";

/** Home, the activity's pages and its levels see the same progress. */
export const provideActivityController = (): ActivityController =>
  Injector.provideOnce(ActivityController, () => {
    const reportError = Injector.provide(CrashlyticsUtils).recordError;
    const resources = new ActivityResources({
      packs: openPacks({ remote: "activity", local: "activity_asset" }),
      remoteConfig: Injector.provide(RemoteConfigUtils),
      reportError,
    });
    return new ActivityController({
      resources,
      loadList,
      preferences: Injector.provide(SharedPreferenceHelper),
      awards: new ActivityAwards(provideAchievementStore(), resources),
      analytics: Injector.provide(AnalyticsUtil),
      clock: systemClock,
      timers: Injector.provide(TimerUtil),
      reportError,
    });
  });

async function loadList(): Promise<unknown> {
  const file = await fetch(addressOf(activityListPath));
  if (!file.ok) throw new Error(`${activityListPath}: ${file.status}`);
  return file.json();
}
