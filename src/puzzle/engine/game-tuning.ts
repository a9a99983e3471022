import type { GamePropertyConfig } from "../../config/records/game-property-config";
import type { Dealer } from "../rules/dealer";

/** How a mode tunes its games. What it answers must not change while a game runs. */
export interface GameTuning {
  /** The round, with the share of it that this score has made: 2.5 is halfway through the second round. */
  getProgress(score: number): number;
  /** What props cost. */
  prices(): GamePropertyConfig;
  /** The block style in which the next piece is dealt. */
  nextStyle(): number;
  /** Whether the game has reached what it is played for. Endless games never do. */
  isWon?(): boolean;
  /** Where items are collected, only pieces earn points. */
  readonly wipesEarnNothing?: boolean;
  /** Lessons go on where nothing fits: their player has yet to find out what helps. */
  readonly isNeverLost?: boolean;
}

/** Fills the tray, and comes back to where a saved game had got. */
export type TrayDealer = Pick<Dealer, "deal" | "stageAmount" | "restoreFromCache">;
