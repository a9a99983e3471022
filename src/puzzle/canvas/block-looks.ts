import { GameThemeItem } from "../../canvas/game-theme-item";
import type { Rect } from "../../canvas/geometry";
import type { Stage } from "../../canvas/stage";
import type { GameTheme } from "../../skins/game-theme";
import type { BlockData } from "../rules/block-data";

/** Draws cells in a skin: each style of block, and coins. */
export class BlockLooks {
  private readonly styles: readonly GameThemeItem[];
  private readonly coin: GameThemeItem;

  constructor(stage: Stage, theme: GameTheme) {
    this.styles = theme.blockStyleTypes.map((item) => new GameThemeItem(stage, item));
    this.coin = new GameThemeItem(stage, theme.blockCoinStyleType);
  }

  render(canvas: CanvasRenderingContext2D, cell: BlockData, rect: Rect, opacity = 1): void {
    this.lookOf(cell)?.render(canvas, rect, opacity);
  }

  private lookOf({ type, extra }: BlockData): GameThemeItem | undefined {
    return type === "coin" ? this.coin : (this.styles[extra] ?? this.styles[0]);
  }
}
