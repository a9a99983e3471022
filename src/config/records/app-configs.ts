import { array, boolean, fallback, object, optional, string } from "valibot";
import { whole } from "../../base/number-schemas";
import { configRecord } from "../config-record";

/** Where packs of pictures are downloaded from. */
export const CdnConfig = configRecord(
  "cdn_config",
  object({
    /** The first address counts. Without one, packs come from the deployment's own storage. */
    replace: optional(array(string()), []),
  }),
);

export const GdprConfig = configRecord(
  "gdpr_config",
  object({
    /** "admob" leaves the question for consent to the ads service; with any other value the app asks itself. */
    type: optional(string(), "admob"),
    /** Days from one request for consent to the next. */
    checkGapD: optional(whole, 7),
  }),
);

export const HomeUiConfig = configRecord(
  "home_ui_config",
  object({
    /** Opens the daily chests when the player comes home; without it, the sign-in offers itself. */
    dailyGift: optional(fallback(boolean(), false), false),
  }),
);

export const NotificationConfig = configRecord(
  "notification_config",
  object({
    /** Reminds players of the next sign-in reward. */
    signIn: optional(boolean(), false),
  }),
);

export const BlockJigsawConfig = configRecord(
  "block_jigsaw_config",
  object({
    /** Plays the built-in list of jigsaw levels alone. */
    justJigsaw: optional(boolean(), true),
    /** The version that a player without progress starts with. */
    jigsawVersion: optional(whole),
  }),
);
