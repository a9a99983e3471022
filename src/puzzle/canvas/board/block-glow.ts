import { ease } from "../../../base/easing";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import { GameAnimation } from "../../../canvas/game-animation";
import { inflated, type Rect } from "../../../canvas/geometry";
import type { Scene } from "../scene";

const strength = 0.5;

/** The light under a piece that hovers over the board. Once the piece has landed, it fades. */
export class BlockGlow {
  private readonly light: CanvoSprite | undefined;
  private readonly fading: GameAnimation;
  private landed: Iterable<number> = [];

  constructor(
    private readonly scene: Pick<Scene, "stage" | "theme" | "layout">,
    private readonly rects: readonly Rect[],
  ) {
    const { stage, theme } = scene;
    if (theme.blockFocusBg) this.light = new CanvoSprite(stage, theme.blockFocusBg);
    this.fading = new GameAnimation(stage, 0.6, { curve: ease });
  }

  land(cells: Iterable<number>): void {
    if (!this.light) return;
    this.landed = cells;
    this.fading.startAnimation();
  }

  render(canvas: CanvasRenderingContext2D, hovered: ReadonlyMap<number, unknown>): void {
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

  private renderUnder(canvas: CanvasRenderingContext2D, cells: Iterable<number>, opacity: number): void {
    for (const index of cells) {
      const rect = this.rects[index];
      if (rect) this.light?.render(canvas, inflated(rect, this.scene.layout.cellWidth + 1), opacity);
    }
  }
}
