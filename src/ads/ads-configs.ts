import { boolean, object, optional, string } from "valibot";
import { whole } from "../base/number-schemas";
import { configRecord } from "../config/config-record";

/** When interstitials may be shown. */
export const AdsConfig = configRecord(
  "ads_config",
  object({
    /** Minutes after the installation without interstitials. */
    iadFreeM: optional(whole, 10),
    /** Seconds between two interstitials. */
    iadShowIS: optional(whole, 60),
    /** The jigsaw level from which a player no longer counts as new, however recent the installation. 0: none. */
    iadBjMinLevel: optional(whole, 5),
  }),
);

/** An event is sent when the ad revenue of a player's day passes one of these values. */
export const TaichiConfig = configRecord(
  "taichi_config",
  object({
    enable: optional(boolean(), false),
    /** Up to five numbers, separated by commas. */
    threshold: optional(string(), ""),
  }),
);

/** Whether the app reports each ad's revenue to the analytics service. */
export const AROImpressionConfig = configRecord(
  "aro_impression_config",
  object({ enable: optional(boolean(), false) }),
);
