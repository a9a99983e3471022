import { AdsStore } from "../ads/ads-store";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { LottieCache } from "../canvas/lottie-cache";
import { Pictures } from "../canvas/pictures";
import { RemoteConfigUtils } from "../config/remote-config-utils";
import { provideTaskStore } from "../daily/tasks/provide-task-store";
import { CoinStore } from "../economy/coin-store";
import { PropertyStore } from "../economy/property-store";
import { SoundUtil } from "../feedback/sound-util";
import { VibrateUtil } from "../feedback/vibrate-util";
import { RankingStore } from "../player/ranking-store";
import { DifficultyStore } from "../puzzle/difficulty/difficulty-store";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { ThemeStore } from "../skins/theme-store";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";

export type GameServices = ReturnType<typeof gameServices>;

/** What classic games and their canvases need of the app. Their pages ask for it when they open. */
export function gameServices() {
  const remoteConfig = Injector.provide(RemoteConfigUtils);
  const analytics = Injector.provide(AnalyticsUtil);
  return {
    preferences: Injector.provide(SharedPreferenceHelper),
    remoteConfig,
    analytics,
    difficulty: Injector.provideOnce(DifficultyStore, () => new DifficultyStore(remoteConfig, analytics)),
    themes: Injector.provide(ThemeStore),
    ads: Injector.provide(AdsStore),
    coins: Injector.provide(CoinStore),
    props: Injector.provide(PropertyStore),
    ranking: Injector.provide(RankingStore),
    tasks: provideTaskStore(),
    pictures: Injector.provide(Pictures),
    animations: Injector.provide(LottieCache),
    sounds: Injector.provide(SoundUtil),
    vibration: Injector.provide(VibrateUtil),
    reportError: Injector.provide(CrashlyticsUtils).recordError,
    clock: systemClock,
    random: Math.random,
  };
}
