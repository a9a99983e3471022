/*
 * Builds one record of shared services on the first call of appServices, and returns that same
 * record afterwards. All entries but the clock and the random source come from the Injector, which
 * is first asked when collect runs, not when this module is loaded. The record's type is derived
 * from collect, so an entry added there is known to callers at once.
 */
import { AdsStore } from "../ads/ads-store";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { LottieCache } from "../canvas/lottie-cache";
import { Pictures } from "../canvas/pictures";
import { RemoteConfigUtils } from "../config/remote-config-utils";
import { SettingStore } from "../config/setting-store";
import { AppLifecycle } from "../device/app-lifecycle";
import { CoinStore } from "../economy/coin-store";
import { PropertyStore } from "../economy/property-store";
import { SoundUtil } from "../feedback/sound-util";
import { VibrateUtil } from "../feedback/vibrate-util";
import { RankingStore } from "../player/ranking-store";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { type FileLog, LoggerFile } from "../reporting/logger-file";
import { ThemeStore } from "../skins/theme-store";
import { LocalStorage } from "../storage/local-storage";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";

export type AppServices = ReturnType<typeof collect>;

/**
 * Set only after collect has returned: a call of appServices from within collect would still find
 * it undefined, and collect again.
 */
let services: AppServices | undefined;

/** The services that live for the whole run, in one record: constructors pick what they need. */
export const appServices = (): AppServices => {
  services ??= collect();
  return services;
};

/**
 * recordError can be taken out of its object because it is an arrow function in a field, which
 * keeps its own `this`. The file log is typed as FileLog, so callers see its log method but not
 * read.
 */
const collect = () => ({
  app: Injector.provide(AppLifecycle),
  preferences: Injector.provide(SharedPreferenceHelper),
  localStorage: Injector.provide(LocalStorage),
  remoteConfig: Injector.provide(RemoteConfigUtils),
  settings: Injector.provide(SettingStore),
  analytics: Injector.provide(AnalyticsUtil),
  themes: Injector.provide(ThemeStore),
  coins: Injector.provide(CoinStore),
  props: Injector.provide(PropertyStore),
  ads: Injector.provide(AdsStore),
  ranking: Injector.provide(RankingStore),
  pictures: Injector.provide(Pictures),
  animations: Injector.provide(LottieCache),
  sounds: Injector.provide(SoundUtil),
  vibration: Injector.provide(VibrateUtil),
  clock: systemClock,
  random: Math.random,
  reportError: Injector.provide(CrashlyticsUtils).recordError,
  loggerFile: Injector.provide<FileLog>(LoggerFile),
});
