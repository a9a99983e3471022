import type { GamePropertyConfig } from "../../config/records/game-property-config";
import type { Dealer } from "../rules/dealer";

/** How a mode tunes its games. Its values must not change while a game is running. */
export interface GameTuning {
  /** The round for this score, plus the share of it that is already scored: 2.5 is halfway through the second round. */
  getProgress(score: number): number;
  /** The prices of props. */
  prices(): GamePropertyConfig;
  /** The block style for the next piece. */
  nextStyle(): number;
  /** Whether the game has reached its goal. Endless games have none. */
  isWon?(): boolean;
  /** In modes with items to collect, only pieces earn points. */
  readonly wipesEarnNothing?: boolean;
  /** Lessons continue when nothing fits: the player is still learning what helps. */
  readonly isNeverLost?: boolean;
}

/** Fills the tray, and restores its progress from a saved game. */
export type TrayDealer = Pick<Dealer, "deal" | "stageAmount" | "restoreFromCache">;
