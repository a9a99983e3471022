/** Free and pay let a piece in, lock doesn't: the player can't pay for it. */
export type HolderStatus = "free" | "pay" | "lock" | "exist";

/** What the holder slot asks for a piece that moves in. */
export interface HolderRules {
  readonly price: number;
  status(holdsPiece: boolean): HolderStatus;
  /** Settles one use and answers how many coins it took. */
  onMoveIn(): number;
}
