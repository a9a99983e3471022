import { type LevelReward, rewardOf } from "../economy/level-reward";

export interface FreeGift {
  readonly picture: string;
  readonly reward: LevelReward;
}

/** The gift that needs no video, only time. */
export const freeCoins: FreeGift = {
  picture: "assets/images/purchase/ic_coin_purchase_1.webp",
  reward: rewardOf({ coin: 10 }),
};

/** The day's gifts for watching videos, claimed in this order. */
export const videoGifts: readonly FreeGift[] = [
  { picture: "assets/images/purchase/ic_coin_purchase_2.webp", reward: rewardOf({ coin: 30 }) },
  { picture: "assets/images/purchase/ic_coin_purchase_3.webp", reward: rewardOf({ coin: 50 }) },
  { picture: "assets/images/purchase/ic_rotate_purchase.webp", reward: rewardOf({ rotate: 10 }) },
  { picture: "assets/images/purchase/ic_coin_purchase_4.webp", reward: rewardOf({ coin: 200 }) },
];
