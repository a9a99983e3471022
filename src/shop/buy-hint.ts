import { Injector } from "../base/injector";
import { CoinStore } from "../economy/coin-store";
import { PropertyStore } from "../economy/property-store";

export const hintPrice = 50;

/** Coins and hint change hands in one step. Answers whether they did. */
export function buyHint(
  coins = Injector.provide(CoinStore),
  props = Injector.provide(PropertyStore),
): boolean {
  if (coins.balance < hintPrice) return false;
  void coins.buy(hintPrice, "hint");
  void props.rewarded("purchase", { hint: 1 });
  return true;
}
