import type { Rect } from "../../canvas/geometry";
import type { CanvasView } from "../../kit/canvas-preview";

/** What a level asks for, on its bar. */
export interface LevelGoal extends CanvasView {
  /** How far the player has come, beside that. */
  renderProgress?(canvas: CanvasRenderingContext2D): void;
  /** Where an item is counted. */
  placeOf?(item: number): Rect | undefined;
  /** What was collected is on its way there. */
  takeOff?(): void;
  /** It has arrived. */
  land?(): void;
}
