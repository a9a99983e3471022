import { ease } from "../../base/easing";
import type { Mover, Stage } from "../../canvas/stage";
import type { BoardPosition } from "../../puzzle/rules/board-cells";

/** In seconds: the delay from cell to cell, a cell's fading, and the wave's way across the largest board. */
const perCell = 0.05;
const fade = 0.3;
const longest = 40 * perCell + 2 * fade;

/** A change of colour that spreads over the board from one cell. Each cell fades out, and back in with its new look. */
export class ColourWave implements Mover {
  running = true;
  private age = 0;

  constructor(
    stage: Stage,
    private readonly origin: BoardPosition,
  ) {
    stage.start(this);
  }

  update(seconds: number): void {
    this.age += seconds;
    this.running = this.age < longest;
  }

  /** The opacities of a cell's old and new look. */
  looksOf({ row, col }: BoardPosition): { readonly before: number; readonly after: number } {
    const distance = Math.abs(row - this.origin.row) + Math.abs(col - this.origin.col);
    const share = (this.age - distance * perCell) / fade;
    return { before: 1 - ease(share), after: ease(share - 1) };
  }
}
