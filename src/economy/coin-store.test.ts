import { expect, test, vi } from "vitest";
import { LocalCache } from "../storage/local-cache";
import { LocalStorage } from "../storage/local-storage";
import { CoinStore } from "./coin-store";

function start(files: Map<string, string>) {
  const cache = new LocalCache(
    { read: async (name) => files.get(name), write: async (name, text) => void files.set(name, text) },
    vi.fn(),
  );
  const analytics = { logEarnVirtualCurrency: vi.fn(), logSpendCredits: vi.fn() };
  return { cache, analytics, coins: new CoinStore(new LocalStorage(cache, vi.fn()), analytics) };
}

test("earnings and purchases made before the balance has loaded come on top of it, and last", async () => {
  const files = new Map([["local_cache", '{"config_coin_balance":100}']]);
  const { coins, cache, analytics } = start(files);
  const purchase = coins.buy(110, "hint");
  const outcomes = await Promise.all([purchase, coins.rewarded(20, "sign_in"), coins.buy(110, "hint")]);
  expect(outcomes).toEqual([false, undefined, true]);
  expect(coins.balance).toBe(10);
  expect(analytics.logEarnVirtualCurrency).toHaveBeenCalledExactlyOnceWith("sign_in", 20, "coin");
  expect(analytics.logSpendCredits).toHaveBeenCalledExactlyOnceWith("hint", 110);

  await cache.flush();
  const next = start(files).coins;
  await next.ready;
  expect(next.balance).toBe(10);
});

test("once loaded, coins change at once: a second tap can't spend them again", async () => {
  const { coins } = start(new Map([["local_cache", '{"config_coin_balance":50}']]));
  await coins.ready;
  const purchases = [coins.buy(50, "hint"), coins.buy(50, "hint")];
  expect(coins.balance).toBe(0);
  expect(await Promise.all(purchases)).toEqual([true, false]);

  void coins.rewarded(1500, "ads");
  expect(coins.balanceStr).toBe("1.5K");
});

test("a new player starts with no coins", async () => {
  const { coins } = start(new Map());
  expect(await coins.buy(1, "hint")).toBe(false);
  expect(coins.balance).toBe(0);
});
