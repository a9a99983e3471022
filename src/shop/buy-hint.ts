import { Injector } from "../base/injector";
import { CoinStore } from "../economy/coin-store";
import { PropertyStore } from "../economy/property-store";

export const hintPrice = 50;

/** Exchanges coins for a hint in one synchronous step. Returns whether there were enough coins. */
export function buyHint(
  coins = Injector.provide(CoinStore),
  props = Injector.provide(PropertyStore),
): boolean {
  if (coins.balance < hintPrice) return false;
  void coins.buy(hintPrice, "hint");
  void props.rewarded("purchase", { hint: 1 });
  return true;
}
