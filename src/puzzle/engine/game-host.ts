import type { GameProp } from "../../economy/reward-kinds";
import type { BoardCells } from "../rules/board-cells";
import type { Deal } from "../rules/dealer";
import type { CollectedItem } from "../rules/items";
import type { MatchedData } from "../rules/matched-data";
import type { WipedData } from "../rules/wiped-data";

/** What one drop on the board did. */
export interface Drop {
  /** The board as it was without the piece. */
  readonly before: BoardCells;
  readonly matched: MatchedData;
  readonly wiped: WipedData;
  /** How many drops in a row have wiped lines, this one included. */
  readonly combo: number;
  /** The points that were added, multiplied already. */
  readonly points: number;
}

/** A game ends when it has reached what it is played for, or when nothing that the player holds fits any more. */
export type Outcome = "won" | "lost";

export type PaidUse = GameProp | "holder";

/** Whoever runs a game hears from its engine what they want to know, in this order for one move. */
export interface GameHost {
  /** The coins are 0 where a prop or an allowance paid. */
  didPay?(use: PaidUse, coins: number): void;
  /** The player has turned a piece in the tray. */
  didTurn?(): void;
  /** Turning has ended, and a piece that lay turned lies as it was dealt. */
  didTurnBack?(): void;
  didDrop?(drop: Drop): void;
  /** A wipe or a revive has taken these off the board. */
  didCollect?(items: readonly CollectedItem[]): void;
  didWipe?(wiped: WipedData, combo: number): void;
  didCompleteRound?(round: number): void;
  /** The tray was filled: because it was used up, or by the refresh prop. */
  didRefill?(deal: Deal): void;
  /** The move is complete, and the game can be saved as it stands. */
  didSettle?(): void;
  didEnd?(outcome: Outcome): void;
}
