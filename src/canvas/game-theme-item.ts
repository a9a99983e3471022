import { argbToCss } from "../base/colour";
import type { ThemeItem } from "../skins/game-theme";
import { CanvoSprite } from "./canvo-sprite";
import type { Rect } from "./geometry";
import type { Stage } from "./stage";

/** Draws a skin's colour or picture into rectangles. */
export class GameThemeItem {
  private readonly sprite: CanvoSprite | undefined;

  constructor(
    stage: Stage,
    private readonly item: ThemeItem,
  ) {
    if (item.themeType === "png") this.sprite = new CanvoSprite(stage, item.pngPath);
  }

  render(canvas: CanvasRenderingContext2D, rect: Rect, opacity = 1): void {
    this.sprite?.render(canvas, rect, opacity);
    if (this.item.themeType !== "color") return;
    canvas.fillStyle = argbToCss(this.item.color, opacity);
    canvas.fillRect(rect.left, rect.top, rect.width, rect.height);
  }
}
