import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { RemoteConfigUtils } from "../config/remote-config-utils";
import { followDays } from "../daily/follow-days";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { LocalStorage } from "../storage/local-storage";
import { ChallengeStore } from "./challenge-store";

export const provideChallengeStore = (): ChallengeStore =>
  Injector.provideOnce(ChallengeStore, () =>
    followDays(
      new ChallengeStore({
        localStorage: Injector.provide(LocalStorage),
        remoteConfig: Injector.provide(RemoteConfigUtils),
        analytics: Injector.provide(AnalyticsUtil),
        clock: systemClock,
        reportError: Injector.provide(CrashlyticsUtils).recordError,
      }),
    ),
  );
