import { array, boolean, object, optional } from "valibot";
import { price, whole } from "../../base/number-schemas";
import { type ConfigOf, configRecord } from "../config-record";

/** What it costs to park a piece in the holder slot. */
export const CandidateHolderConfig = configRecord(
  "game_safe_holder_config",
  object({
    /** Free for everybody, always. */
    freeHolder: optional(boolean(), true),
    holderPrice: optional(array(price), []),
    /** Free uses for those who install the game today. */
    freeHolderCount: optional(whole),
  }),
);
export type CandidateHolderConfig = ConfigOf<typeof CandidateHolderConfig>;

/** Each paid use in a game costs the next price of the list, and all later ones the last. */
export const getPrice = ({ holderPrice }: CandidateHolderConfig, useCount: number): number =>
  holderPrice[Math.min(useCount, holderPrice.length - 1)] ?? 5;
