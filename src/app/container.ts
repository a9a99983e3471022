import { Capacitor } from "@capacitor/core";
import { AdsStore } from "../ads/ads-store";
import { bannerHeight } from "../ads/banner-height";
import { CloudMessagingStore } from "../backend/cloud-messaging-store";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { TimerUtil } from "../base/timer-util";
import { LottieCache } from "../canvas/lottie-cache";
import { Pictures } from "../canvas/pictures";
import { RemoteConfigUtils } from "../config/remote-config-utils";
import { SettingStore } from "../config/setting-store";
import { AppLifecycle } from "../device/app-lifecycle";
import type { ConnectedServices } from "../device/cloud/connect-services";
import { deployment } from "../device/deployment";
import { vibrate } from "../device/haptics";
import { SoundPool } from "../device/sound-pool";
import { CoinStore } from "../economy/coin-store";
import { PropertyStore } from "../economy/property-store";
import { SoundUtil } from "../feedback/sound-util";
import { VibrateUtil } from "../feedback/vibrate-util";
import { LifecycleStore } from "../navigation/lifecycle-store";
import { RouteStore } from "../navigation/route-store";
import { RouteUtils } from "../navigation/route-utils";
import { RankingStore } from "../player/ranking-store";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { appServices } from "../services/app-services";
import { ThemeStore } from "../skins/theme-store";
import { LocalCache } from "../storage/local-cache";
import { LocalStorage } from "../storage/local-storage";
import { platformStorage } from "../storage/platform-storage";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { routes } from "./routes";

/**
 * Creates the objects that live as long as the app. The order matters: most start working when they are created. Pages get
 * them from the `Injector`.
 */
export function configureInjection(cloud: ConnectedServices, crashlytics: CrashlyticsUtils): void {
  const clock = systemClock;
  const random = Math.random;
  const reportError = crashlytics.recordError;
  const { singleton, factory } = Injector;

  singleton(CrashlyticsUtils, crashlytics);
  const attribution =
    Capacitor.getPlatform() === "ios" ? deployment.attribution.ios : deployment.attribution.android;
  const analytics = singleton(AnalyticsUtil, new AnalyticsUtil(cloud, attribution, deployment.socialAppId));
  const app = singleton(AppLifecycle, new AppLifecycle(document));
  const timers = singleton(TimerUtil, new TimerUtil(clock, reportError));

  const { texts, protectedTexts } = platformStorage(app, reportError);
  const localStorage = singleton(
    LocalStorage,
    new LocalStorage(new LocalCache(texts, reportError), reportError),
  );
  const preferences = singleton(
    SharedPreferenceHelper,
    SharedPreferenceHelper.create(texts, protectedTexts, clock, reportError),
  );

  const logScreen = (name: string) => analytics.logScreen(name);
  const routeStore = singleton(RouteStore, new RouteStore(clock, app, logScreen));
  const pages = singleton(RouteUtils, new RouteUtils(routes, routeStore, reportError));
  singleton(CloudMessagingStore, new CloudMessagingStore({ push: cloud.push, pages, analytics }));
  factory(LifecycleStore, (path: string) => new LifecycleStore(routeStore, app, path));

  singleton(ThemeStore, new ThemeStore(preferences, analytics, clock, navigator.language));
  singleton(CoinStore, new CoinStore(localStorage, analytics));
  singleton(PropertyStore, new PropertyStore(localStorage, analytics));
  singleton(RemoteConfigUtils, new RemoteConfigUtils(cloud.config, localStorage, reportError));
  const settings = singleton(SettingStore, new SettingStore(preferences, deployment.debugCode !== ""));
  singleton(SoundUtil, new SoundUtil(settings, new SoundPool(window, app, clock), random, reportError));
  singleton(VibrateUtil, new VibrateUtil(settings, vibrate, reportError));

  singleton(
    AdsStore,
    new AdsStore(
      deployment.ads !== "none",
      bannerHeight(),
      async () => {
        const { openAds } = await import("../ads/open-ads");
        return openAds(cloud, { ...appServices(), timers });
      },
      reportError,
    ),
  );

  singleton(Pictures, new Pictures(reportError));
  singleton(LottieCache, new LottieCache(reportError));
  singleton(RankingStore, new RankingStore(preferences, clock, random));
}
