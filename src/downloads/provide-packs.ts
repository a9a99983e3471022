import { Capacitor } from "@capacitor/core";
import { Injector } from "../base/injector";
import { NetworkUtils } from "../device/network-utils";
import { BrowserDatabase } from "../storage/browser-database";
import { BrowserPackFiles } from "./browser-pack-files";
import { PackFiles } from "./pack-files";
import { type PackPlace, type PackServices, PackStore } from "./pack-store";
import { PhonePackFiles } from "./phone-pack-files";

export const providePackFiles = (): PackFiles =>
  Injector.provideOnce(PackFiles, () =>
    Capacitor.isNativePlatform() ? new PhonePackFiles() : new BrowserPackFiles(new BrowserDatabase()),
  );

/** A mode keeps its one store: whoever wants a pack twice then waits for the same download. */
export const openPacks = (
  place: PackPlace,
  services: Omit<PackServices, "files" | "isNetworkConnected">,
): PackStore =>
  new PackStore(place, {
    ...services,
    files: providePackFiles(),
    isNetworkConnected: NetworkUtils.isNetworkConnected,
  });
