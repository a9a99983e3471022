import type { CanvasView } from "../../kit/canvas-preview";
import type { ItemCounter } from "../../puzzle/canvas/praise/item-counter";

/** What a level asks for, on its bar. */
export interface LevelGoal extends CanvasView {
  /** How far the player has come, beside that. */
  renderProgress?(canvas: CanvasRenderingContext2D): void;
  /** Where an item is counted. */
  counterOf?(item: number): ItemCounter | undefined;
}
