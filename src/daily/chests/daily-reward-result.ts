import {
  array,
  boolean,
  type InferOutput,
  length,
  nullable,
  nullish,
  object,
  pipe,
  transform,
} from "valibot";
import type { Random } from "../../base/random";
import { levelRewardSchema, rewardOf } from "../../economy/level-reward";
import { storedKey } from "../../storage/stored-key";

/** One entry for each of the three chests. */
const dailyRewardResultSchema = pipe(
  object({
    /** What the chest holds, once it is drawn. */
    rewards: nullish(pipe(array(nullable(levelRewardSchema)), length(3)), [null, null, null]),
    /** The chest has been opened, and has paid. */
    isOpenedList: nullish(pipe(array(nullable(boolean())), length(3)), [null, null, null]),
  }),
  transform(({ rewards, isOpenedList }) => ({
    rewards,
    // If it isn't known, a drawn chest counts as opened, so that it can't pay twice.
    isOpenedList: isOpenedList.map((isOpened, index) => isOpened ?? rewards[index] !== null),
  })),
);

/** The chests of a day. Each one is closed, then drawn, then opened. */
export type DailyRewardResult = Readonly<InferOutput<typeof dailyRewardResultSchema>>;

export const closedChests: DailyRewardResult = {
  rewards: [null, null, null],
  isOpenedList: [false, false, false],
};

export const dailyRewardContent = storedKey("daily_reward_content", dailyRewardResultSchema, closedChests);

/** Draws what a closed chest holds. */
export function claimReward(chests: DailyRewardResult, index: number, random: Random): DailyRewardResult {
  // Always takes one random number for each chest, whichever is drawn.
  const coins = [10 + 20 * random(), 20 + 20 * random(), 30 + 20 * random()].map(Math.trunc);
  const coin = (coins[index] ?? 0) * (index === 0 ? 1 : 2);
  return { ...chests, rewards: replaced(chests.rewards, index, rewardOf({ coin })) };
}

export const openReward = (chests: DailyRewardResult, index: number): DailyRewardResult => ({
  ...chests,
  isOpenedList: replaced(chests.isOpenedList, index, true),
});

/** The first chest that is drawn and not opened yet, or -1. */
export const getNotOpenRewardIndex = ({ rewards, isOpenedList }: DailyRewardResult): number =>
  rewards.findIndex((reward, index) => reward && !isOpenedList[index]);

const replaced = <T>(list: readonly T[], index: number, value: T): T[] =>
  list.map((old, at) => (at === index ? value : old));
