import type { GameProp } from "../../economy/reward-kinds";

/** What the player can pay with. */
export interface Purse {
  readonly coins: { readonly balance: number; buy(amount: number, item: string): Promise<boolean> };
  readonly props: Record<GameProp, number>;
}

export const canPay = ({ coins, props }: Purse, property: GameProp, price: number): boolean =>
  props[property] > 0 || coins.balance >= price;

/** Pays with a prop if there is one, otherwise with coins. Returns the number of coins paid. */
export function pay({ coins, props }: Purse, property: GameProp, price: number): number {
  if (props[property] > 0) {
    props[property] -= 1;
    return 0;
  }
  if (coins.balance < price) return 0;
  void coins.buy(price, property);
  return price;
}
