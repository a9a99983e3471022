import { array, boolean, fallback, object, optional, string } from "valibot";
import { whole } from "../../base/number-schemas";
import { configRecord } from "../config-record";

/** Where packs of pictures are downloaded from. */
export const CdnConfig = configRecord(
  "cdn_config",
  object({
    /** Only the first address is used. Without one, packs come from the deployment's own storage. */
    replace: optional(array(string()), []),
  }),
);

export const GdprConfig = configRecord(
  "gdpr_config",
  object({
    /** "admob" leaves the consent form to the ads service; with any other value the app asks itself. */
    type: optional(string(), "admob"),
    /** Days between two requests for consent. */
    checkGapD: optional(whole, 7),
  }),
);

export const HomeUiConfig = configRecord(
  "home_ui_config",
  object({
    /** Opens the daily chests when the player comes home; otherwise the sign-in dialog opens. */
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
    /** Plays only the built-in list of jigsaw levels. */
    justJigsaw: optional(boolean(), true),
    /** The version for players without progress. */
    jigsawVersion: optional(whole),
  }),
);
