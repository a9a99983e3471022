import { fastOutSlowIn } from "../../../base/easing";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import { GameAnimation } from "../../../canvas/game-animation";
import { centreOf, type Rect, scaled } from "../../../canvas/geometry";
import type { BlockData } from "../../rules/block-data";
import type { Scene } from "../scene";
import { WipeBurst } from "./wipe-burst";

/** From the moment when a cell is wiped until its last particle is gone. */
const cellSeconds = 1.297;
const shrinkSeconds = 0.65;
/** Along a line each cell shrinks so much later than the one before it. */
const secondsPerPlace = 0.033;

/** A cell that the engine has emptied already and that the player still sees. */
export interface LeavingCell {
  readonly index: number;
  readonly look: BlockData;
  /** Where it lies in its line. */
  readonly place: number;
  /** The second of the animation in which it is wiped. */
  readonly start: number;
}

/** Cells on their way out, and the particles that burst from them: all moved by one clock. */
export class WipeAnimation {
  private readonly bursts: readonly { readonly start: number; readonly burst: WipeBurst }[];
  private readonly seconds: number;
  private readonly clock: GameAnimation;

  constructor(
    private readonly scene: Scene,
    private readonly rects: readonly Rect[],
    private readonly cells: readonly LeavingCell[],
    particlePicture: string | undefined,
    onFinish: () => void,
  ) {
    const { stage, layout, random } = scene;
    const particle = particlePicture && new CanvoSprite(stage, particlePicture);
    this.bursts = cells.flatMap(({ index, place, start }) => {
      const rect = rects[index];
      return particle && rect
        ? { start, burst: new WipeBurst(particle, centreOf(rect), place, layout.cellWidth, random) }
        : [];
    });
    this.seconds = cellSeconds + Math.max(0, ...cells.map(({ start }) => start));
    this.clock = new GameAnimation(stage, this.seconds, { onFinish });
    this.clock.startAnimation();
  }

  renderCells(canvas: CanvasRenderingContext2D): void {
    const { engine, looks } = this.scene;
    const now = this.now();
    for (const { index, look, place, start } of this.cells) {
      const rect = this.rects[index];
      // A piece that lands on the cell meanwhile takes its place.
      if (!rect || engine.board[index]?.isFilled) continue;
      const scale = 1 - fastOutSlowIn((now - start - place * secondsPerPlace) / shrinkSeconds);
      if (scale > 0) looks.render(canvas, look, scaled(rect, scale));
    }
  }

  renderParticles(canvas: CanvasRenderingContext2D): void {
    const now = this.now();
    for (const { start, burst } of this.bursts) burst.render(canvas, (now - start) / cellSeconds);
  }

  private now(): number {
    return this.clock.value * this.seconds;
  }
}
