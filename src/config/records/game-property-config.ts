import { object, optional, tupleWithRest } from "valibot";
import { price } from "../../base/number-schemas";
import { type ConfigOf, configRecord } from "../config-record";

const prices = tupleWithRest([price], price);

/** What one more use of a prop costs in coins, by how often it was used in this game. */
export const GamePropertyConfig = configRecord(
  "game_property_config",
  object({
    rotatePrice: optional(prices, [10]),
    refreshPrice: optional(prices, [60]),
  }),
);
export type GamePropertyConfig = ConfigOf<typeof GamePropertyConfig>;

/** For games whose props cost nothing. */
export const freeProps: GamePropertyConfig = { rotatePrice: [0], refreshPrice: [0] };

export const getRotatePropertyPrice = (config: GamePropertyConfig, usedCount: number): number =>
  priceAt(config.rotatePrice, usedCount);

export const getRefreshPropertyPrice = (config: GamePropertyConfig, usedCount: number): number =>
  priceAt(config.refreshPrice, usedCount);

/** The last price holds for all later uses. */
const priceAt = (list: GamePropertyConfig["rotatePrice"], usedCount: number): number =>
  list[Math.min(usedCount, list.length - 1)] ?? list[0];
