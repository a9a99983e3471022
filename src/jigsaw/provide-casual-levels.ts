import { Injector } from "../base/injector";
import { RemoteConfigUtils } from "../config/remote-config-utils";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { CasualLevelStore } from "./casual-level-store";

/** Home and the game see the same progress. */
export const provideCasualLevels = (): CasualLevelStore =>
  Injector.provideOnce(
    CasualLevelStore,
    () =>
      new CasualLevelStore({
        preferences: Injector.provide(SharedPreferenceHelper),
        remoteConfig: Injector.provide(RemoteConfigUtils),
        analytics: Injector.provide(AnalyticsUtil),
      }),
  );
