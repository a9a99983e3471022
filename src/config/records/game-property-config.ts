import { object, optional, tupleWithRest } from "valibot";
import { price } from "../../base/number-schemas";
import { type ConfigOf, configRecord } from "../config-record";

const prices = tupleWithRest([price], price);

/** The price in coins of the next use of a prop, by the number of uses in this game. */
export const GamePropertyConfig = configRecord(
  "game_property_config",
  object({
    rotatePrice: optional(prices, [10]),
    refreshPrice: optional(prices, [60]),
  }),
);
export type GamePropertyConfig = ConfigOf<typeof GamePropertyConfig>;

/** For games with free props. */
export const freeProps: GamePropertyConfig = { rotatePrice: [0], refreshPrice: [0] };

export const getRotatePropertyPrice = (config: GamePropertyConfig, usedCount: number): number =>
  priceAt(config.rotatePrice, usedCount);

export const getRefreshPropertyPrice = (config: GamePropertyConfig, usedCount: number): number =>
  priceAt(config.refreshPrice, usedCount);

/** The last price applies to all later uses. */
const priceAt = (list: GamePropertyConfig["rotatePrice"], usedCount: number): number =>
  list[Math.min(usedCount, list.length - 1)] ?? list[0];
