import { array, boolean, object, optional } from "valibot";
import { price, whole } from "../../base/number-schemas";
import { type ConfigOf, configRecord } from "../config-record";

/** The price of parking a piece in the holder slot. */
export const CandidateHolderConfig = configRecord(
  "game_safe_holder_config",
  object({
    /** Always free for all players. */
    freeHolder: optional(boolean(), true),
    holderPrice: optional(array(price), []),
    /** Free uses for players who install the game today. */
    freeHolderCount: optional(whole),
  }),
);
export type CandidateHolderConfig = ConfigOf<typeof CandidateHolderConfig>;

/** Each paid use in a game costs the next price of the list; once the list is used up, its last price applies. */
export const getPrice = ({ holderPrice }: CandidateHolderConfig, useCount: number): number =>
  holderPrice[Math.min(useCount, holderPrice.length - 1)] ?? 5;
