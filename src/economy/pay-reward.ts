import type { CoinStore } from "./coin-store";
import type { LevelReward } from "./level-reward";
import type { PropertyStore } from "./property-store";

/** Where the player's coins and props lie. */
interface Wallet {
  readonly coins: Pick<CoinStore, "rewarded">;
  readonly props: Pick<PropertyStore, "rewarded">;
}

/** Credits a whole bundle at once; whatever moves on the screen only shows it. `source` says who pays. */
export async function payReward(
  { coins, props }: Wallet,
  reward: LevelReward,
  source: string,
): Promise<void> {
  await Promise.all([reward.coin > 0 && coins.rewarded(reward.coin, source), props.rewarded(source, reward)]);
}
