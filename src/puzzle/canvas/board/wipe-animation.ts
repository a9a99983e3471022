import { argbToCss } from "../../../base/colour";
import { easeIn } from "../../../base/easing";
import { clamp } from "../../../base/numbers";
import { GameAnimation } from "../../../canvas/game-animation";
import { centreOf, type Rect, scaled } from "../../../canvas/geometry";
import type { BlockData } from "../../rules/block-data";
import type { Scene } from "../scene";
import { type Sparks, WipeBurst } from "./wipe-burst";

// In seconds.
/** From the moment when a cell is wiped until its last spark is gone. */
const cellSeconds = 1.1;
const swelling = 0.06;
const shrinking = 0.26;
const flash = 0.16;
/** The delay between neighbouring cells of a line. */
const secondsPerPlace = 0.028;

/** A cell that is already empty in the engine but still visible. */
export interface LeavingCell {
  readonly index: number;
  readonly look: BlockData;
  /** Its position in its line. */
  readonly place: number;
  /** When it is wiped, in seconds from the animation's start. */
  readonly start: number;
  readonly sparks: readonly Sparks[];
}

/** Animates cells that are leaving the board and the sparks that fly from them, all with one clock. */
export class WipeAnimation {
  private readonly cells: readonly (LeavingCell & { readonly rect: Rect; bursts?: WipeBurst[] })[];
  private readonly seconds: number;
  private readonly clock: GameAnimation;

  constructor(
    private readonly scene: Scene,
    rects: readonly Rect[],
    leaving: readonly LeavingCell[],
    onFinish: () => void,
  ) {
    this.cells = leaving.map((cell) => ({
      ...cell,
      start: cell.start + cell.place * secondsPerPlace,
      rect: rects[cell.index] as Rect,
    }));
    this.seconds = cellSeconds + Math.max(0, ...this.cells.map(({ start }) => start));
    this.clock = new GameAnimation(scene.stage, this.seconds, { onFinish });
    this.clock.startAnimation();
  }

  /** Each cell lights up and grows a little before it shrinks. */
  renderCells(canvas: CanvasRenderingContext2D): void {
    const { engine, looks } = this.scene;
    for (const { index, look, start, rect } of this.cells) {
      // A piece that has meanwhile landed on the cell replaces it.
      if (engine.board[index]?.isFilled) continue;
      const now = this.now - start;
      const gone = easeIn((now - swelling) / shrinking);
      if (gone === 1) continue;
      const place = scaled(rect, (1 + 0.12 * clamp(now / swelling, 0, 1)) * (1 - gone));
      looks.render(canvas, look, place);
      if (now <= 0 || now >= flash) continue;
      canvas.fillStyle = argbToCss(0xffffffff, 0.8 * (1 - now / flash));
      canvas.beginPath();
      canvas.roundRect(place.left, place.top, place.width, place.height, 0.16 * place.width);
      canvas.fill();
    }
  }

  renderSparks(canvas: CanvasRenderingContext2D): void {
    for (const cell of this.cells) {
      const now = this.now - cell.start;
      if (now <= 0) continue;
      cell.bursts ??= this.burstsFrom(cell);
      for (const burst of cell.bursts) burst.render(canvas, now);
    }
  }

  /** Created when it is the cell's turn: creating all at once would delay the frame in which the piece lands. */
  private burstsFrom({ rect, sparks }: LeavingCell & { readonly rect: Rect }): WipeBurst[] {
    const { layout, random } = this.scene;
    return sparks.map((spark) => new WipeBurst(spark, centreOf(rect), layout.cellWidth, random));
  }

  private get now(): number {
    return this.clock.value * this.seconds;
  }
}
