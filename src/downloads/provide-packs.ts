/*
 * Connects the packs to the device: native apps and browsers get different storage behind the same
 * PackFiles, and the pack store of each mode is built on top of it.
 */
import { Capacitor } from "@capacitor/core";
import { Injector } from "../base/injector";
import { NetworkUtils } from "../device/network-utils";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { browserDatabase } from "../storage/browser-database";
import { BrowserPackStorage } from "./browser-pack-storage";
import { PackFiles } from "./pack-files";
import { type PackPlace, type PackServices, PackStore } from "./pack-store";
import { PhonePackStorage } from "./phone-pack-storage";

/**
 * Opened packs are held in the memory of the instance. With a second one, a pack that didn't fit
 * on the device would be missing for whoever reads through the other.
 */
export const providePackFiles = (): PackFiles =>
  Injector.provideOnce(
    PackFiles,
    () =>
      new PackFiles(
        Capacitor.isNativePlatform() ? new PhonePackStorage() : new BrowserPackStorage(browserDatabase()),
        Injector.provide(CrashlyticsUtils).recordError,
      ),
  );

/** Call this once per mode, so that all requests for a pack share one download. */
export const openPacks = (
  place: PackPlace,
  services: Omit<PackServices, "files" | "isNetworkConnected">,
): PackStore =>
  new PackStore(place, {
    ...services,
    files: providePackFiles(),
    isNetworkConnected: NetworkUtils.isNetworkConnected,
  });
