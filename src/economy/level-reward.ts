import { type InferOutput, nullish, object, pipe, readonly } from "valibot";
import { whole } from "../base/number-schemas";
import { rewardKinds } from "./reward-kinds";

export const levelRewardSchema = pipe(
  object({
    coin: nullish(whole, 0),
    refresh: nullish(whole, 0),
    rotate: nullish(whole, 0),
    hint: nullish(whole, 0),
    multiple: nullish(whole, 3),
  }),
  readonly(),
);

/** Coins and props that are given together. `multiple` is their factor if the player watches a video. */
export type LevelReward = InferOutput<typeof levelRewardSchema>;

/** A bundle of just these rewards, without a factor for a video. */
export const rewardOf = (given: Partial<LevelReward>): LevelReward => ({
  coin: 0,
  refresh: 0,
  rotate: 0,
  hint: 0,
  multiple: 1,
  ...given,
});

/** The bundle after a video: everything multiplied by its factor. */
export const multiplied = ({ coin, refresh, rotate, hint, multiple }: LevelReward): LevelReward => ({
  coin: coin * multiple,
  refresh: refresh * multiple,
  rotate: rotate * multiple,
  hint: hint * multiple,
  multiple: 3,
});

const bigRewards = [{ refresh: 3 }, { rotate: 3 }, { coin: 100 }, { coin: 200 }].map(rewardOf);

/** Whether the bundle is one of the luck wheel's big prizes. */
export const isTaskBigReward = (reward: LevelReward): boolean =>
  bigRewards.some(
    (big) => reward.multiple === big.multiple && rewardKinds.every((kind) => reward[kind] === big[kind]),
  );
