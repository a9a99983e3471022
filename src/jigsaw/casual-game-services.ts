import { AdsStore } from "../ads/ads-store";
import { addressOf } from "../base/address-of";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { Pictures } from "../canvas/pictures";
import { CoinStore } from "../economy/coin-store";
import { PropertyStore } from "../economy/property-store";
import { SoundUtil } from "../feedback/sound-util";
import { VibrateUtil } from "../feedback/vibrate-util";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { CasualReports } from "./casual-reports";
import { LevelCatalogue } from "./level-catalogue";
import { provideCasualLevels } from "./provide-casual-levels";

export type CasualServices = ReturnType<typeof casualServices>;

/** What jigsaw levels and their canvases need of the app. Their pages ask for it when they open. */
export function casualServices() {
  const preferences = Injector.provide(SharedPreferenceHelper);
  const analytics = Injector.provide(AnalyticsUtil);
  const reportError = Injector.provide(CrashlyticsUtils).recordError;
  const random = Math.random;
  const loadList = async (name: string) => (await fetch(addressOf(`assets/levels/${name}.json`))).json();
  return {
    levels: provideCasualLevels(),
    loadCatalogue: (name: string) =>
      LevelCatalogue.load(name, { preferences, loadList, random, reportError }),
    preferences,
    analytics,
    reports: new CasualReports(analytics),
    ads: Injector.provide(AdsStore),
    coins: Injector.provide(CoinStore),
    props: Injector.provide(PropertyStore),
    pictures: Injector.provide(Pictures),
    sounds: Injector.provide(SoundUtil),
    vibration: Injector.provide(VibrateUtil),
    loadPicture: async () => undefined,
    clock: systemClock,
    random,
    reportError,
  };
}
