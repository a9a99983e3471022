import type { CanvasGame } from "../../canvas/game-canvas";
import type { CanvasView } from "../../kit/canvas-preview";

/** A level on the page, in any of the games. */
export interface PlayedLevel {
  readonly game: CanvasGame & { interruptDragging(): void };
  readonly isOver: boolean;
  /** The finished share of the level's goal. At 1 the level is won. */
  readonly progress: number;
  readonly score: number;
  /** Pieces placed. */
  readonly step: number;
  /** In milliseconds. */
  readonly playTime: number;
  /** The view of the level's goal; `undefined` until the first frame. */
  readonly target: CanvasView | undefined;
  /** What the result of a lost level shows: the player's progress and the board. Jigsaw levels can't be lost. */
  readonly remains?: { readonly bar: CanvasView; readonly board: CanvasView } | undefined;
  /** The level has just started and shows its goal. Until that is over, it can't be played. */
  isOpening: boolean;
  /** Starts the level, or continues it where the player left it. */
  start(): Promise<void>;
  restart(): void;
  resume(): void;
  /** Called when something covers the level or the player leaves. Saves it, since they may not return. */
  pause(): void;
  dispose(): void;
}

/** Events that a level reports to its page. */
export interface LevelEvents {
  onTapBar(button: "back" | "menu"): unknown;
  /** The result counts at once, since the page may be closed at any moment. */
  didEnd(isWon: boolean): void;
  /** Starts the confetti. */
  onCelebrate(): void;
  /** The player has seen the end of the level. */
  onGameOver(): void;
}
