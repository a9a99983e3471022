import { argbToCss } from "../../../base/colour";
import { ease } from "../../../base/easing";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import { GameAnimation } from "../../../canvas/game-animation";
import { inflated, type Rect } from "../../../canvas/geometry";
import type { Scene } from "../scene";

const strength = 0.28;

/** The light under a piece that hovers over the board. When the piece lands, it flashes, and the light fades. */
export class BlockGlow {
  private readonly light: CanvoSprite | undefined;
  private readonly fading: GameAnimation;
  private readonly flash: GameAnimation;
  private landed: readonly number[] = [];

  constructor(
    private readonly scene: Pick<Scene, "stage" | "theme" | "layout">,
    private readonly rects: readonly Rect[],
  ) {
    const { stage, theme } = scene;
    if (theme.blockFocusBg) this.light = new CanvoSprite(stage, theme.blockFocusBg);
    this.fading = new GameAnimation(stage, 0.4, { curve: ease });
    this.flash = new GameAnimation(stage, 0.2);
  }

  land(cells: readonly number[]): void {
    this.landed = cells;
    if (this.light) this.fading.startAnimation();
    this.flash.startAnimation();
  }

  renderLight(canvas: CanvasRenderingContext2D, hovered: ReadonlyMap<number, unknown>): void {
    if (!this.light || (hovered.size === 0 && !this.fading.running)) return;
    const { left, top, width, height } = this.scene.layout.boardRect;
    canvas.save();
    canvas.beginPath();
    canvas.rect(left, top, width, height);
    canvas.clip();
    this.renderUnder(canvas, hovered.keys(), strength);
    if (this.fading.running) this.renderUnder(canvas, this.landed, strength * (1 - this.fading.value));
    canvas.restore();
  }

  /** Drawn over the cells. */
  renderFlash(canvas: CanvasRenderingContext2D): void {
    if (!this.flash.running) return;
    canvas.fillStyle = argbToCss(0xffffffff, 0.45 * (1 - this.flash.value));
    canvas.beginPath();
    for (const index of this.landed) {
      const { left, top, width, height } = this.rects[index] as Rect;
      canvas.roundRect(left, top, width, height, 0.16 * width);
    }
    canvas.fill();
  }

  private renderUnder(canvas: CanvasRenderingContext2D, cells: Iterable<number>, opacity: number): void {
    for (const index of cells) {
      const rect = this.rects[index];
      if (rect) this.light?.render(canvas, inflated(rect, this.scene.layout.cellWidth + 1), opacity);
    }
  }
}
