/*
 * Runs the coin store on the real storage classes over texts in memory. The tests cover calls made
 * before the balance has loaded, calls made afterwards, and stored balances that aren't valid.
 */
import { expect, test, vi } from "vitest";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { storedTextsOn } from "../../tests/support/preferences-on";
import { LocalCache } from "../storage/local-cache";
import { LocalStorage } from "../storage/local-storage";
import { CoinStore } from "./coin-store";

/**
 * A second call with the same phone acts as the next start of the app: everything is new except
 * the stored texts.
 */
function start(phone: MemoryTexts) {
  const cache = new LocalCache(storedTextsOn(phone), vi.fn());
  const analytics = { logEarnVirtualCurrency: vi.fn(), logSpendCredits: vi.fn() };
  return { analytics, coins: new CoinStore(new LocalStorage(cache, vi.fn()), analytics) };
}

/**
 * The balance is inserted as raw JSON, so it can also be null or a number too large to represent.
 */
const phoneWith = (balance: string) =>
  new MemoryTexts({ local_cache: `{"config_coin_balance":${balance}}`, "local_cache.bak": "{}" });

test("earnings and purchases made before the balance has loaded are applied to it, and stored", async () => {
  const phone = phoneWith("100");
  const { coins, analytics } = start(phone);
  const purchase = coins.buy(110, "hint");
  // The calls continue in the order they were made: 100 is too little for 110, the reward makes it
  // 120, and the second purchase leaves 10.
  const outcomes = await Promise.all([purchase, coins.rewarded(20, "sign_in"), coins.buy(110, "hint")]);
  expect(outcomes).toEqual([false, undefined, true]);
  expect(coins.balance).toBe(10);
  expect(analytics.logEarnVirtualCurrency).toHaveBeenCalledExactlyOnceWith("sign_in", 20, "coin");
  expect(analytics.logSpendCredits).toHaveBeenCalledExactlyOnceWith("hint", 110);

  // The store doesn't wait for its writes, so the test has to.
  await vi.waitFor(() => expect(phone.texts.get("local_cache")).toContain("10}"));
  const next = start(phone).coins;
  await next.ready;
  expect(next.balance).toBe(10);
});

test("once loaded, coins change at once: a second tap can't spend them again", async () => {
  const { coins } = start(phoneWith("50"));
  await coins.ready;
  // Once loaded, buy has no await before it lowers the balance, so the second call already sees 0.
  const purchases = [coins.buy(50, "hint"), coins.buy(50, "hint")];
  expect(coins.balance).toBe(0);
  expect(await Promise.all(purchases)).toEqual([true, false]);

  void coins.rewarded(1500, "ads");
  expect(coins.balanceStr).toBe("1.5K");
});

test.each(["null", "1e999", "-5", "0.5"])("a stored balance of %s counts as no coins", async (balance) => {
  const { coins } = start(phoneWith(balance));
  expect(await coins.buy(1, "hint")).toBe(false);
  expect(coins.balance).toBe(0);
});
