import { AdsStore } from "../ads/ads-store";
import { addressOf } from "../base/address-of";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { Pictures } from "../canvas/pictures";
import { RemoteConfigUtils } from "../config/remote-config-utils";
import { CoinStore } from "../economy/coin-store";
import { PropertyStore } from "../economy/property-store";
import { SoundUtil } from "../feedback/sound-util";
import { VibrateUtil } from "../feedback/vibrate-util";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { CasualLevelStore } from "./casual-level-store";
import { CasualReports } from "./casual-reports";

export type CasualServices = ReturnType<typeof casualServices>;

const levelFolder = "assets/levels";
const pictureFolder = "assets/images/levels";

/** What jigsaw levels and their canvases need of the app. Their pages ask for it when they open. */
export function casualServices() {
  const preferences = Injector.provide(SharedPreferenceHelper);
  const analytics = Injector.provide(AnalyticsUtil);
  const reportError = Injector.provide(CrashlyticsUtils).recordError;
  const random = Math.random;
  const loadList = async (name: string) => (await fetch(addressOf(`${levelFolder}/${name}.json`))).json();
  return {
    levels: Injector.provideOnce(
      CasualLevelStore,
      () =>
        new CasualLevelStore({
          preferences,
          remoteConfig: Injector.provide(RemoteConfigUtils),
          analytics,
          loadList,
          random,
          reportError,
        }),
    ),
    preferences,
    analytics,
    reports: new CasualReports(analytics),
    ads: Injector.provide(AdsStore),
    coins: Injector.provide(CoinStore),
    props: Injector.provide(PropertyStore),
    pictures: Injector.provide(Pictures),
    sounds: Injector.provide(SoundUtil),
    vibration: Injector.provide(VibrateUtil),
    loadPicture: async (key: string) => {
      const load = async (name: string) =>
        createImageBitmap(await (await fetch(addressOf(`${pictureFolder}/${name}.png`))).blob());
      const [mask, border] = await Promise.all([load(key), load(key.replace("level_", "level_bg_"))]);
      return { mask, border };
    },
    clock: systemClock,
    random,
    reportError,
  };
}
