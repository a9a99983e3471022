import type { LevelReward } from "../economy/level-reward";

export interface FreeGift {
  readonly picture: string;
  readonly reward: LevelReward;
}

const reward = (given: Partial<LevelReward>): LevelReward => ({
  coin: 0,
  refresh: 0,
  rotate: 0,
  hint: 0,
  multiple: 1,
  ...given,
});

/** The one that costs nothing but patience. */
export const freeCoins: FreeGift = {
  picture: "assets/images/purchase/ic_coin_purchase_1.webp",
  reward: reward({ coin: 10 }),
};

/** The day's gifts for a video each, one after the other. */
export const videoGifts: readonly FreeGift[] = [
  { picture: "assets/images/purchase/ic_coin_purchase_2.webp", reward: reward({ coin: 30 }) },
  { picture: "assets/images/purchase/ic_coin_purchase_3.webp", reward: reward({ coin: 50 }) },
  { picture: "assets/images/purchase/ic_rotate_purchase.webp", reward: reward({ rotate: 10 }) },
  { picture: "assets/images/purchase/ic_coin_purchase_4.webp", reward: reward({ coin: 200 }) },
];
