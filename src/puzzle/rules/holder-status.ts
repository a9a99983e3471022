/** Free and pay let a piece in, lock doesn't: the player can't pay for it. */
export type HolderStatus = "free" | "pay" | "lock" | "exist";

export interface HolderState {
  readonly holdsPiece: boolean;
  readonly freeHolder: boolean;
  /** Free uses that are left. */
  readonly freeRemain: number;
  readonly price: number;
  readonly coins: number;
}

export function holderStatus({
  holdsPiece,
  freeHolder,
  freeRemain,
  price,
  coins,
}: HolderState): HolderStatus {
  if (holdsPiece) return "exist";
  if (freeHolder || freeRemain > 0 || price === 0) return "free";
  return coins < price ? "lock" : "pay";
}
