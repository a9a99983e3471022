import { GameThemeItem } from "../../canvas/game-theme-item";
import { inflated, type Rect } from "../../canvas/geometry";
import { pixelRatio } from "../../canvas/pixel-ratio";
import { smoothPictures } from "../../canvas/smooth-pictures";
import type { BoardPosition } from "../../puzzle/rules/board-cells";
import type { CandidateData } from "../../puzzle/rules/candidate-data";
import { colorful } from "../../skins/themes/colorful";
import type { JigsawPiece } from "../engine/jigsaw-piece";
import { rectOnBoard } from "./casual-layout";
import type { Scene } from "./scene";

/** A piece as it looks on the board, cut to its part of the level's outline. It is drawn once and then copied. */
export class PiecePicture {
  private readonly picture = document.createElement("canvas");
  private readonly pitch: number;

  constructor(scene: Scene, { shape, target }: JigsawPiece) {
    const { layout, picture } = scene;
    const rect = rectOnBoard(layout, shape, target);
    const scale = pixelRatio();
    this.pitch = layout.cellWidth + 1;
    this.picture.width = Math.ceil(rect.width * scale);
    this.picture.height = Math.ceil(rect.height * scale);
    const context = this.picture.getContext("2d") as CanvasRenderingContext2D;
    smoothPictures(context);
    context.scale(scale, scale);
    context.translate(-rect.left, -rect.top);
    renderCells(context, scene, shape, rect);
    if (!picture) return;
    const { left, top, width, height } = layout.boardRect;
    context.globalCompositeOperation = "destination-in";
    context.drawImage(picture.mask, left, top, width, height);
  }

  /** Phones may keep the pixels of an unused canvas for a long time. */
  dispose(): void {
    this.picture.width = 0;
  }

  render(canvas: CanvasRenderingContext2D, { left, top, width, height }: Rect): void {
    canvas.drawImage(this.picture, left, top, width, height);
  }

  /** Draws a single cell where it would be in the whole piece. */
  renderCell(canvas: CanvasRenderingContext2D, { left, top }: Rect, { row, col }: BoardPosition): void {
    const { pitch, picture } = this;
    const scale = pixelRatio();
    // Neighbouring cells meet in the middle of the line between them.
    const [x, y] = [col * pitch + 0.5, row * pitch + 0.5];
    const [sourceX, sourceY, side] = [x * scale, y * scale, pitch * scale];
    canvas.drawImage(picture, sourceX, sourceY, side, side, left + x, top + y, pitch, pitch);
  }
}

/** The pieces use the same six jewels in every skin. */
function renderCells(canvas: CanvasRenderingContext2D, scene: Scene, shape: CandidateData, rect: Rect): void {
  const { stage, level, layout } = scene;
  const styles = colorful.blockStyleTypes.map((item) => new GameThemeItem(stage, item));
  const { cellWidth } = layout;
  for (const index of shape.getPathIndex()) {
    const extra = shape.cells[index]?.extra ?? 0;
    const style = level.pictureKey ? (extra + 5) % 6 : extra;
    const cell = {
      left: rect.left + 1 + (index % shape.cols) * (cellWidth + 1),
      top: rect.top + 1 + Math.floor(index / shape.cols) * (cellWidth + 1),
      width: cellWidth,
      height: cellWidth,
    };
    (styles[style] ?? styles[0])?.render(canvas, inflated(cell, 0.5 + cellWidth / 72));
  }
}
