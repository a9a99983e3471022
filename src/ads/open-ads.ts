import { deployment } from "../device/deployment";
import { AdsManager, type AdsServices } from "./ads-manager";
import { StandInAds } from "./stand-in-ads";
import { showStandInCard } from "./stand-in-card";

export async function openAds(services: AdsServices): Promise<AdsManager> {
  const { clock } = services;
  const bridge =
    deployment.ads === "mediation"
      ? (await import("./phones/open-phone-ads")).openPhoneAds(clock)
      : new StandInAds(clock, showStandInCard);
  return new AdsManager(bridge, services);
}
