import { Capacitor } from "@capacitor/core";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { RemoteConfigUtils } from "../config/remote-config-utils";
import { NetworkUtils } from "../device/network-utils";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { BrowserDatabase } from "../storage/browser-database";
import { BrowserPackFiles } from "./browser-pack-files";
import { PackFiles } from "./pack-files";
import { type PackPlace, PackStore } from "./pack-store";
import { PhonePackFiles } from "./phone-pack-files";

export const providePackFiles = (): PackFiles =>
  Injector.provideOnce(PackFiles, () =>
    Capacitor.isNativePlatform() ? new PhonePackFiles() : new BrowserPackFiles(new BrowserDatabase()),
  );

/** A mode keeps its one store: whoever wants a pack twice then waits for the same download. */
export const openPacks = (place: PackPlace): PackStore =>
  new PackStore(place, {
    files: providePackFiles(),
    remoteConfig: Injector.provide(RemoteConfigUtils),
    isNetworkConnected: NetworkUtils.isNetworkConnected,
    analytics: Injector.provide(AnalyticsUtil),
    clock: systemClock,
    reportError: Injector.provide(CrashlyticsUtils).recordError,
  });
