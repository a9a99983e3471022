import { CustomTextConfig } from "../../canvas/custom-text-config";
import { GameThemeItem } from "../../canvas/game-theme-item";
import { centreOf, type Rect, rectAround } from "../../canvas/geometry";
import type { Stage } from "../../canvas/stage";
import type { GameTheme } from "../../skins/game-theme";
import type { BlockData } from "../rules/block-data";
import type { CandidateData } from "../rules/candidate-data";

/** The number on a coin is the number of wipes that it still needs. It is drawn for a tile of this width. */
const numberedWidth = 37;
const numberText = new CustomTextConfig({
  colour: 0xfffffde0,
  fontSize: 15,
  shadows: [{ colour: 0xff000000, offsetX: 0, offsetY: 1, blur: 3 }],
});

/** The filled cells of a shape around (0, 0), with this distance between them and this width. */
export const cellsAround = ({ cells, cols, rows }: CandidateData, pitch: number, width: number) =>
  cells.flatMap((cell, index) => {
    if (!cell.isFilled) return [];
    const x = ((index % cols) - (cols - 1) / 2) * pitch;
    const y = (Math.floor(index / cols) - (rows - 1) / 2) * pitch;
    return { cell, rect: rectAround({ x, y }, width) };
  });

/** Draws cells in a skin: each style of block, and coins. */
export class BlockLooks {
  private readonly styles: readonly GameThemeItem[];
  private readonly coin: GameThemeItem;
  private readonly items: ReadonlyMap<number, GameThemeItem>;

  constructor(stage: Stage, theme: GameTheme, itemPictures: ReadonlyMap<number, string> = new Map()) {
    this.styles = theme.blockStyleTypes.map((item) => new GameThemeItem(stage, item));
    this.coin = new GameThemeItem(stage, theme.blockCoinStyleType);
    this.items = new Map(
      [...itemPictures].map(([id, pngPath]) => [id, new GameThemeItem(stage, { themeType: "png", pngPath })]),
    );
  }

  render(canvas: CanvasRenderingContext2D, cell: BlockData, rect: Rect, opacity = 1): void {
    this.lookOf(cell)?.render(canvas, rect, opacity);
    if (cell.type === "coin" && cell.count > 1) this.renderNumber(canvas, cell.count, rect, opacity);
  }

  private renderNumber(canvas: CanvasRenderingContext2D, count: number, rect: Rect, opacity: number): void {
    const { x, y } = centreOf(rect);
    canvas.save();
    canvas.translate(x, y);
    canvas.scale(rect.width / numberedWidth, rect.height / numberedWidth);
    canvas.globalAlpha *= opacity;
    numberText.render(canvas, `${count}`, { x: 0, y: 0 });
    canvas.restore();
  }

  private lookOf({ type, extra }: BlockData): GameThemeItem | undefined {
    if (type === "coin") return this.items.get(extra) ?? this.coin;
    return this.styles[extra] ?? this.styles[0];
  }
}
