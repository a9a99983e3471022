import type { RewardKind } from "../../src/economy/reward-kinds";

type Counts = Record<RewardKind, number>;

/** An analytics event in the console: its name and parameters. */
const event = /logEvent (\w+) params: (\{.*\})/;

/** Calculates the player's coins and props from the game's analytics events. */
export class Wallet {
  private readonly expected: Counts;

  /** `stored` is the game's local cache at the start. */
  constructor(stored: string | undefined) {
    this.expected = countsIn(stored);
  }

  addMessage(message: string): void {
    const [, name, text = "{}"] = message.match(event) ?? [];
    const { virtual_currency_name: kind, value, coins_cost } = JSON.parse(text);
    if (name === "earn_virtual_currency") this.expected[kind as RewardKind] += value;
    if (name === "spend_virtual_currency") this.expected.coin -= value;
    if (name === "rotate_used" && coins_cost === 0) this.expected.rotate -= 1;
    if (name === "refresh_used" && coins_cost === 0) this.expected.refresh -= 1;
  }

  /** Compares what is stored with the events. There is no event for using a hint. */
  findFaults(stored: string | undefined): string[] {
    const counts = countsIn(stored);
    return Object.entries(counts).flatMap(([kind, count]) => {
      const expected = this.expected[kind as RewardKind];
      const isRight = kind === "hint" ? count <= expected : count === expected;
      return isRight ? [] : [`${count} ${kind} instead of ${expected}`];
    });
  }
}

function countsIn(stored = "{}"): Counts {
  const cache = JSON.parse(stored);
  return {
    coin: cache.config_coin_balance ?? 0,
    refresh: cache.config_property_refresh ?? 0,
    rotate: cache.config_property_rotate ?? 0,
    hint: cache.config_property_hint ?? 0,
  };
}
