import { addressOf } from "../base/address-of";
import type { LevelReward } from "../economy/level-reward";
import { propPictures, type RewardKind, rewardKinds } from "../economy/reward-kinds";

interface RewardItem {
  readonly kind: RewardKind;
  readonly amount: number;
  /** For an <img>. */
  readonly picture: string;
}

/** From how many coins on a picture shows more of them. */
const piles: readonly [coins: number, picture: string][] = [
  [200, "assets/images/purchase/ic_coin_purchase_4.webp"],
  [100, "assets/images/signin/coins_100.webp"],
  [50, "assets/images/purchase/ic_coin_purchase_3.webp"],
  [40, "assets/images/signin/coins_40.webp"],
  [30, "assets/images/purchase/ic_coin_purchase_2.webp"],
  [20, "assets/images/signin/coins_20.webp"],
  [0, "assets/images/purchase/ic_coin_purchase_1.webp"],
];

const pictureOf = (kind: RewardKind, amount: number): string =>
  kind === "coin" ? (piles.find(([coins]) => amount >= coins)?.[1] ?? "") : propPictures[kind];

/** What a reward holds, piece by piece, as the player sees it. */
export const rewardItems = (reward: LevelReward): RewardItem[] =>
  rewardKinds
    .filter((kind) => reward[kind] > 0)
    .map((kind) => ({ kind, amount: reward[kind], picture: addressOf(pictureOf(kind, reward[kind])) }));
