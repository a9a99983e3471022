import { addressOf } from "../base/address-of";
import { Injector } from "../base/injector";
import type { LevelReward } from "../economy/level-reward";
import { type RewardKind, rewardKinds } from "../economy/reward-kinds";
import { rewardPictures } from "../skins/reward-pictures";
import { ThemeStore } from "../skins/theme-store";

interface RewardItem {
  readonly kind: RewardKind;
  readonly amount: number;
  /** For an <img>. */
  readonly picture: string;
}

/** The pictures for amounts of coins, each with the smallest amount that it is used for. */
const piles: readonly [coins: number, picture: string][] = [
  [200, "assets/images/purchase/ic_coin_purchase_4.webp"],
  [100, "assets/images/signin/coins_100.webp"],
  [50, "assets/images/purchase/ic_coin_purchase_3.webp"],
  [40, "assets/images/signin/coins_40.webp"],
  [30, "assets/images/purchase/ic_coin_purchase_2.webp"],
  [20, "assets/images/signin/coins_20.webp"],
  [0, "assets/images/purchase/ic_coin_purchase_1.webp"],
];

/** The items of a reward, with the pictures of the player's skin. */
export function rewardItems(reward: LevelReward): RewardItem[] {
  const pictures = rewardPictures(Injector.provide(ThemeStore).gameTheme);
  const pile = piles.find(([coins]) => reward.coin >= coins)?.[1] ?? pictures.coin;
  return rewardKinds
    .filter((kind) => reward[kind] > 0)
    .map((kind) => ({
      kind,
      amount: reward[kind],
      picture: addressOf(kind === "coin" ? pile : pictures[kind]),
    }));
}
