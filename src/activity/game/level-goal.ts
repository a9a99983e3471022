import type { CanvasView } from "../../kit/canvas-preview";
import type { ItemCounter } from "../../puzzle/canvas/praise/item-counter";

/** A level's goal, as shown on its bar. */
export interface LevelGoal extends CanvasView {
  /** The player's progress, next to the goal. */
  renderProgress?(canvas: CanvasRenderingContext2D): void;
  /** The counter to which an item flies. */
  counterOf?(item: number): ItemCounter | undefined;
}
