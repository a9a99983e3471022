/*
 * Picks the ads service for this build and device and puts an `AdsManager` on top of it. The
 * caller passes the general services; attribution comes from the cloud services, while consent and
 * tracking are set up here. The manager's `init` isn't called, so that is left to the caller.
 */
import { Capacitor } from "@capacitor/core";
import type { SettingStore } from "../config/setting-store";
import type { CloudServices } from "../device/cloud/cloud-services";
import { DevicesUtils } from "../device/devices-utils";
import { PlatformDataChannel } from "../device/platform-data-channel";
import { ConsentUtils } from "../reporting/consent-utils";
import { AdsManager, type AdsServices } from "./ads-manager";
import { StandInAds } from "./stand-in-ads";
import { showStandInCard } from "./stand-in-card";

interface OpeningServices extends Omit<AdsServices, "attribution" | "consents" | "settings" | "tracking"> {
  readonly settings: SettingStore;
}

/** The phones' ads service is only included in builds that are set to use it. */
export async function openAds(cloud: CloudServices, services: OpeningServices): Promise<AdsManager> {
  const { clock, analytics, preferences, remoteConfig, settings } = services;
  const bridge =
    import.meta.env.VITE_ADS === "mediation" && Capacitor.isNativePlatform()
      ? (await import("./phones/open-phone-ads")).openPhoneAds(clock)
      : new StandInAds(showStandInCard);
  return new AdsManager(bridge, {
    ...services,
    attribution: cloud.attribution,
    consents: new ConsentUtils(cloud, analytics, preferences, DevicesUtils, remoteConfig, settings),
    tracking: new PlatformDataChannel(analytics),
  });
}
