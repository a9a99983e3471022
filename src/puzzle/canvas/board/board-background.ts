import { argbToCss } from "../../../base/colour";
import type { GameObj } from "../../../canvas/game-obj";
import { GameThemeItem } from "../../../canvas/game-theme-item";
import { inflated, type Rect } from "../../../canvas/geometry";
import { boardSize } from "../../rules/board-cells";
import type { Scene } from "../scene";

/** The board's background: the skin's picture, or a plain plate with lines. */
export class BoardBackground implements GameObj {
  /** The board with its frame. */
  readonly rect: Rect;
  private readonly picture: GameThemeItem;

  constructor(private readonly scene: Pick<Scene, "stage" | "theme" | "layout">) {
    const { stage, theme, layout } = scene;
    this.rect = inflated(layout.boardRect, layout.boardPadding);
    this.picture = new GameThemeItem(stage, theme.boardBgColor);
  }

  render(canvas: CanvasRenderingContext2D): void {
    const { boardBgColor, blockBorderColor, boldBlockBorderColor } = this.scene.theme;
    if (boardBgColor.themeType === "png") {
      this.picture.render(canvas, this.rect);
      return;
    }
    const { left, top, width, height } = this.rect;
    canvas.fillStyle = argbToCss(boardBgColor.color);
    canvas.beginPath();
    canvas.roundRect(left, top, width, height, this.scene.layout.boardPadding);
    canvas.fill();
    this.renderLines(canvas, argbToCss(blockBorderColor), argbToCss(boldBlockBorderColor));
  }

  /** Cells that a lesson closes are darkened in the skin's colour: plain grey looks wrong on light skins. */
  renderClosed(canvas: CanvasRenderingContext2D, { left, top, width, height }: Rect): void {
    canvas.fillStyle = argbToCss(this.scene.theme.gameBarScoreBgColor, 0.35);
    canvas.fillRect(left + 1, top + 1, width - 1, height - 1);
  }

  private renderLines(canvas: CanvasRenderingContext2D, inner: string, outer: string): void {
    const { boardRect, cellWidth } = this.scene.layout;
    const { left, top, width, height } = boardRect;
    canvas.fillStyle = inner;
    for (let line = 1; line < boardSize; line++) {
      const offset = line * (cellWidth + 1);
      canvas.fillRect(left, top + offset, width, 1);
      canvas.fillRect(left + offset, top, 1, height);
    }
    canvas.strokeStyle = outer;
    canvas.lineWidth = 1;
    canvas.beginPath();
    canvas.roundRect(left, top, width, height, 1);
    canvas.stroke();
  }
}
