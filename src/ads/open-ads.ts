import { AdsManager, type AdsServices } from "./ads-manager";
import { StandInAds } from "./stand-in-ads";
import { showStandInCard } from "./stand-in-card";

/** The phones' ads service is only in builds that are set to it. */
export async function openAds(services: AdsServices): Promise<AdsManager> {
  const { clock } = services;
  const bridge =
    import.meta.env.VITE_ADS === "mediation"
      ? (await import("./phones/open-phone-ads")).openPhoneAds(clock)
      : new StandInAds(clock, showStandInCard);
  return new AdsManager(bridge, services);
}
