import { AdsStore } from "../ads/ads-store";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { RemoteConfigUtils } from "../config/remote-config-utils";
import { AppLifecycle } from "../device/app-lifecycle";
import { CoinStore } from "../economy/coin-store";
import { PropertyStore } from "../economy/property-store";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { PurchasePageStore } from "./purchase-page-store";

/** The run's one store of the shop's gifts. */
export const purchaseStore = (): PurchasePageStore =>
  Injector.provideOnce(
    PurchasePageStore,
    () =>
      new PurchasePageStore({
        preferences: Injector.provide(SharedPreferenceHelper),
        remoteConfig: Injector.provide(RemoteConfigUtils),
        analytics: Injector.provide(AnalyticsUtil),
        coins: Injector.provide(CoinStore),
        props: Injector.provide(PropertyStore),
        app: Injector.provide(AppLifecycle),
        clock: systemClock,
        hasVideos: Injector.provide(AdsStore).hasAds,
      }),
  );
