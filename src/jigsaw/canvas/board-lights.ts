import { ease, easeIn } from "../../base/easing";
import { CanvoSprite } from "../../canvas/canvo-sprite";
import { GameAnimation } from "../../canvas/game-animation";
import { inflated, type Rect, scaled } from "../../canvas/geometry";
import { oneCell, rectOnBoard } from "./casual-layout";
import type { Scene } from "./scene";

const strength = 0.5;

/** The lights in the board's free cells: under a held piece, and around the place where it belongs. */
export class BoardLights {
  private hovered: readonly number[] = [];
  private landed: readonly number[] = [];
  private marked: readonly number[] = [];
  private readonly light: CanvoSprite;
  private readonly outline: CanvoSprite;
  private readonly fading: GameAnimation;
  private readonly growth: GameAnimation;

  constructor(private readonly scene: Scene) {
    const { stage } = scene;
    this.light = new CanvoSprite(stage, "assets/images/game/theme_block_focus_colorful.webp");
    this.outline = new CanvoSprite(stage, "assets/images/game/theme_block_match_wood.webp");
    this.fading = new GameAnimation(stage, 0.6, { curve: ease });
    this.growth = new GameAnimation(stage, 0.4, { curve: easeIn });
  }

  hover(cells: readonly number[]): void {
    this.hovered = cells;
    this.scene.stage.invalidate();
  }

  /** Fades out the light under a piece that has landed. */
  land(): void {
    this.landed = this.hovered;
    this.hovered = [];
    this.fading.startAnimation();
  }

  mark(cells: readonly number[]): void {
    this.marked = cells;
    this.growth.startAnimation();
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.renderMarks(canvas);
    this.renderLights(canvas, this.hovered, strength);
    if (this.fading.running) this.renderLights(canvas, this.landed, strength * (1 - this.fading.value));
  }

  private renderMarks(canvas: CanvasRenderingContext2D): void {
    const size = this.growth.running ? this.growth.value : 1;
    const { cells } = this.scene.level.board;
    for (const index of this.marked) {
      if (cells[index]?.isFilled || this.hovered.includes(index)) continue;
      this.outline.render(canvas, scaled(this.rectOf(index), size));
    }
  }

  private renderLights(canvas: CanvasRenderingContext2D, cells: readonly number[], opacity: number): void {
    const reach = this.scene.layout.cellWidth + 1;
    for (const index of cells) this.light.render(canvas, inflated(this.rectOf(index), reach), opacity);
  }

  private rectOf(index: number): Rect {
    const { level, layout } = this.scene;
    const { cols } = level.board;
    return rectOnBoard(layout, oneCell, { row: Math.floor(index / cols), col: index % cols });
  }
}
