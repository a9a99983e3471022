import type { CanvasGame } from "../../canvas/game-canvas";
import type { CanvasView } from "../../kit/canvas-preview";

/** A level on the page, whichever game it is played with. */
export interface PlayedLevel {
  readonly game: CanvasGame & { interruptDragging(): void };
  readonly isOver: boolean;
  /** The share of what the level asks for that is done. From 1 on it is won. */
  readonly progress: number;
  readonly score: number;
  /** Pieces placed. */
  readonly step: number;
  /** In milliseconds. */
  readonly playTime: number;
  /** What the level asks for, where it shows it. Nothing until there is a first frame. */
  readonly target: CanvasView | undefined;
  /** What a lost level leaves behind: how far the player has come, and the board. Jigsaw levels can't be lost. */
  readonly remains?: { readonly bar: CanvasView; readonly board: CanvasView } | undefined;
  /** It is begun afresh, and says what it asks for. Until that is over, it can't be played. */
  isOpening: boolean;
  /** Begins the level, or takes it up where it was left. */
  start(): Promise<void>;
  restart(): void;
  resume(): void;
  /** Something covers the level, or the player leaves it: they may never come back to this run. */
  pause(): void;
  dispose(): void;
}

/** What a level tells its page. */
export interface LevelEvents {
  onTapBar(button: "back" | "menu"): unknown;
  /** That counts from now on, whatever becomes of the page. */
  didEnd(isWon: boolean): void;
  /** Time for confetti. */
  onCelebrate(): void;
  /** The player has seen the end of the level. */
  onGameOver(): void;
}
