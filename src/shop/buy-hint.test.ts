/*
 * Checks the purchase on both sides of the price of 50, with fakes that book coins and hints in
 * one purse.
 */
import { expect, test, vi } from "vitest";
import type { CoinStore } from "../economy/coin-store";
import type { PropertyStore } from "../economy/property-store";
import { buyHint } from "./buy-hint";

test.each([
  { balance: 50, bought: true, left: 0, hints: 1 },
  { balance: 49, bought: false, left: 49, hints: 0 },
])("with $balance coins a hint can be bought: $bought", ({ balance, bought, left, hints }) => {
  const purse = { balance, hint: 0 };
  // An async function runs synchronously up to its first await, and there is none here, so the
  // purse has changed when buyHint returns.
  const buy = vi.fn(async (price: number) => {
    purse.balance -= price;
    return true;
  });
  const coins = { balance, buy } as unknown as CoinStore;
  const rewarded = async (_: string, { hint = 0 }) => {
    purse.hint += hint;
  };
  expect(buyHint(coins, { rewarded } as unknown as PropertyStore)).toBe(bought);
  // Both have changed before any other code runs, so they are stored together.
  expect(purse).toEqual({ balance: left, hint: hints });
  // One hint means one purchase, and none means that buy wasn't called.
  expect(buy).toHaveBeenCalledTimes(hints);
});
