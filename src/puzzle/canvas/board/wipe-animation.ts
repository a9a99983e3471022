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
/** Along a line each cell goes so much later than the one before it. */
const secondsPerPlace = 0.028;

/** A cell that the engine has emptied already and that the player still sees. */
export interface LeavingCell {
  readonly index: number;
  readonly look: BlockData;
  /** Where it lies in its line. */
  readonly place: number;
  /** The second of the animation in which it is wiped. */
  readonly start: number;
  readonly sparks: readonly Sparks[];
}

/** Cells on their way out, and the sparks that fly from them: all moved by one clock. */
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

  /** Each cell lights up and swells a little before it goes. */
  renderCells(canvas: CanvasRenderingContext2D): void {
    const { engine, looks } = this.scene;
    for (const { index, look, start, rect } of this.cells) {
      // A piece that lands on the cell meanwhile takes its place.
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

  /** Made when their cell's turn comes: all at once would hold up the frame in which the piece lands. */
  private burstsFrom({ rect, sparks }: LeavingCell & { readonly rect: Rect }): WipeBurst[] {
    const { layout, random } = this.scene;
    return sparks.map((spark) => new WipeBurst(spark, centreOf(rect), layout.cellWidth, random));
  }

  private get now(): number {
    return this.clock.value * this.seconds;
  }
}
