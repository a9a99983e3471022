import { boolean, object, optional } from "valibot";
import { whole } from "../../base/number-schemas";
import { configRecord } from "../config-record";

export const GameWipeConfig = configRecord(
  "game_wipe_config",
  object({
    /** Reports every wipe. */
    enable: optional(boolean(), false),
  }),
);

export const GameRebornConfig = configRecord(
  "game_reborn_config",
  object({
    /** How often one game may be revived. */
    count: optional(whole, 3),
  }),
);

export const GameFreeCoinHintDialogConfig = configRecord(
  "free_coin_hint_config",
  object({
    /** Asks before a video for free coins, until the player opts out. */
    enable: optional(boolean(), true),
  }),
);

/** The offer of coins after a big wipe. */
export const GameWipeCoinConfig = configRecord(
  "game_wipe_coin_config",
  object({
    enable: optional(boolean(), true),
    /** Coins for each wiped line. */
    multi: optional(whole, 5),
    /** The minimum number of lines wiped by one drop. */
    wipeThreshold: optional(whole, 3),
    autoDismissMs: optional(whole, 5000),
  }),
);
