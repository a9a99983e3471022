/** "free" and "pay" accept a piece. "lock" doesn't, since the player can't pay for it. */
export type HolderStatus = "free" | "pay" | "lock" | "exist";

/** What the holder slot costs when a piece moves in. */
export interface HolderRules {
  readonly price: number;
  status(holdsPiece: boolean): HolderStatus;
  /** Pays for one use, and returns the number of coins it cost. */
  onMoveIn(): number;
}
