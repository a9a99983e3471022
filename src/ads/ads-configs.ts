import { object, optional } from "valibot";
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
