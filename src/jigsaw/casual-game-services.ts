import { AdsStore } from "../ads/ads-store";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { Pictures } from "../canvas/pictures";
import { provideTaskStore } from "../daily/tasks/provide-task-store";
import { JsonWorker } from "../device/json-worker";
import { openPacks } from "../downloads/provide-packs";
import { CoinStore } from "../economy/coin-store";
import { PropertyStore } from "../economy/property-store";
import { SoundUtil } from "../feedback/sound-util";
import { VibrateUtil } from "../feedback/vibrate-util";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { BlockJigsawAssetManager } from "./block-jigsaw-asset-manager";
import { CasualReports } from "./casual-reports";
import { LevelCatalogue } from "./level-catalogue";
import { loadLevelText } from "./level-texts";
import { provideCasualLevels } from "./provide-casual-levels";

export type CasualServices = ReturnType<typeof casualServices>;

/** What jigsaw levels and their canvases need of the app. Their pages ask for it when they open. */
export function casualServices() {
  const preferences = Injector.provide(SharedPreferenceHelper);
  const analytics = Injector.provide(AnalyticsUtil);
  const reportError = Injector.provide(CrashlyticsUtils).recordError;
  const random = Math.random;
  const json = Injector.provideOnce(JsonWorker, () => new JsonWorker());
  const assets = Injector.provideOnce(
    BlockJigsawAssetManager,
    () => new BlockJigsawAssetManager(openPacks({ remote: "block_jigsaw", local: "bj_asset" }), reportError),
  );
  return {
    levels: provideCasualLevels(),
    loadCatalogue: (name: string) =>
      LevelCatalogue.load(name, {
        preferences,
        loadList: (list) => loadLevelText(list, json),
        random,
        reportError,
      }),
    preferences,
    analytics,
    reports: new CasualReports(analytics),
    tasks: provideTaskStore(),
    ads: Injector.provide(AdsStore),
    coins: Injector.provide(CoinStore),
    props: Injector.provide(PropertyStore),
    pictures: Injector.provide(Pictures),
    sounds: Injector.provide(SoundUtil),
    vibration: Injector.provide(VibrateUtil),
    assets,
    loadPicture: (key: string) => assets.loadPicture(key),
    clock: systemClock,
    random,
    reportError,
  };
}
