import { deployment } from "../device/deployment";
import { AdsManager, type AdsServices } from "./ads-manager";
import { PhoneAds } from "./phone-ads";
import { StandInAds } from "./stand-in-ads";
import { showStandInCard } from "./stand-in-card";

export const openAds = (services: AdsServices): AdsManager =>
  new AdsManager(
    deployment.ads === "mediation" ? new PhoneAds() : new StandInAds(services.clock, showStandInCard),
    services,
  );
