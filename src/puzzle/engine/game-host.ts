import type { GameProp } from "../../economy/reward-kinds";
import type { BoardCells } from "../rules/board-cells";
import type { Deal } from "../rules/dealer";
import type { CollectedItem } from "../rules/items";
import type { MatchedData } from "../rules/matched-data";
import type { WipedData } from "../rules/wiped-data";

/** What one drop on the board did. */
export interface Drop {
  /** The board without the piece. */
  readonly before: BoardCells;
  readonly matched: MatchedData;
  readonly wiped: WipedData;
  /** How many drops in a row have wiped lines, including this one. */
  readonly combo: number;
  /** The points that were added, after multiplication. */
  readonly points: number;
}

/** A game is won when it has reached its goal, and lost when none of the player's pieces fits any more. */
export type Outcome = "won" | "lost";

export type PaidUse = GameProp | "holder";

/** How the engine reports to the owner of a game. The calls for one move come in this order. */
export interface GameHost {
  /** `coins` is 0 if a prop or a free use paid. */
  didPay?(use: PaidUse, coins: number): void;
  /** The player has rotated a piece in the tray. */
  didTurn?(): void;
  /** Rotation is off, and a rotated piece is back to how it was dealt. */
  didTurnBack?(): void;
  didDrop?(drop: Drop): void;
  /** A wipe or a revive has taken these off the board. */
  didCollect?(items: readonly CollectedItem[]): void;
  didWipe?(wiped: WipedData, combo: number): void;
  didCompleteRound?(round: number): void;
  /** The tray was filled: because it was empty, or by the refresh prop. */
  didRefill?(deal: Deal): void;
  /** The move is complete, and the game can be saved. */
  didSettle?(): void;
  didEnd?(outcome: Outcome): void;
}
