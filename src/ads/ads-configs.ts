import { boolean, object, optional, string } from "valibot";
import { whole } from "../base/number-schemas";
import { configRecord } from "../config/config-record";

/** When interstitials may come. */
export const AdsConfig = configRecord(
  "ads_config",
  object({
    /** Minutes after the installation in which the player sees none. */
    iadFreeM: optional(whole, 10),
    /** Seconds from the close of one to the next. */
    iadShowIS: optional(whole, 60),
    /** The jigsaw level from which a player isn't new any more, however short they have had the game. 0: none. */
    iadBjMinLevel: optional(whole, 5),
  }),
);

/** What a player's ads bring in on one day: at each of these values an event tells so. */
export const TaichiConfig = configRecord(
  "taichi_config",
  object({
    enable: optional(boolean(), false),
    /** Up to five numbers with commas between them. */
    threshold: optional(string(), ""),
  }),
);

/** Whether the analytics service hears of each ad by itself. */
export const AROImpressionConfig = configRecord(
  "aro_impression_config",
  object({ enable: optional(boolean(), false) }),
);
