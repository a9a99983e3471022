import type { CoinStore } from "./coin-store";
import type { LevelReward } from "./level-reward";
import type { PropertyStore } from "./property-store";

/** The stores for the player's coins and props. */
interface Wallet {
  readonly coins: Pick<CoinStore, "rewarded">;
  readonly props: Pick<PropertyStore, "rewarded">;
}

/** Credits a whole bundle at once; animations only show it. `source` says what the reward is for. */
export async function payReward(
  { coins, props }: Wallet,
  reward: LevelReward,
  source: string,
): Promise<void> {
  await Promise.all([reward.coin > 0 && coins.rewarded(reward.coin, source), props.rewarded(source, reward)]);
}
