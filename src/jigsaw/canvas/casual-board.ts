import { argbToCss } from "../../base/colour";
import { easeOut } from "../../base/easing";
import { GameAnimation } from "../../canvas/game-animation";
import type { GameObj } from "../../canvas/game-obj";
import { inflated, type Rect } from "../../canvas/geometry";
import type { BoardPosition } from "../../puzzle/rules/board-cells";
import type { JigsawPiece } from "../engine/jigsaw-piece";
import { wall } from "../rules/casual-game-data";
import { coveredCells, landingOf } from "../rules/landing";
import { BoardLights } from "./board-lights";
import { oneCell, rectOnBoard } from "./casual-layout";
import type { Scene } from "./scene";

/** What is drawn under the pieces: the open cells within the picture's outline, and the light of a held piece. */
export class CasualBoard implements GameObj {
  /** Of the board and everything on it. */
  opacity = 1;
  private readonly lights: BoardLights;

  constructor(private readonly scene: Scene) {
    this.lights = new BoardLights(scene);
  }

  /** Fades in a new level. */
  startEntryAnim(): void {
    const onUpdate = (value: number) => {
      this.opacity = value;
    };
    new GameAnimation(this.scene.stage, 0.3, { curve: easeOut, onUpdate }).startAnimation();
  }

  /** Fades out a finished level. */
  startExitAnim(): Promise<void> {
    const onUpdate = (value: number) => {
      this.opacity = Math.min(this.opacity, 1 - value);
    };
    return new Promise((onFinish) => {
      new GameAnimation(this.scene.stage, 0.2, { onUpdate, onFinish }).startAnimation();
    });
  }

  /** The board with its frame. */
  get boardRect(): Rect {
    return inflated(this.scene.layout.boardRect, this.scene.layout.boardPadding);
  }

  /** Where a held piece would land. */
  placeUnder(piece: JigsawPiece, { left, top }: Rect): BoardPosition | undefined {
    const { engine, layout } = this.scene;
    const offset = { x: left - layout.boardRect.left, y: top - layout.boardRect.top };
    const place = landingOf(offset, layout.cellWidth);
    return engine.canDrop(piece, place) ? place : undefined;
  }

  /** Lights up the cells under a held piece. */
  hover({ shape }: JigsawPiece, place: BoardPosition | undefined): void {
    const { cells, cols } = this.scene.level.board;
    const under = place ? coveredCells(shape, place, cols) : [];
    this.lights.hover(under.filter((index) => !cells[index]?.isFilled));
  }

  /** Called when no piece is held any more. */
  leave(): void {
    this.lights.hover([]);
    this.mark(undefined);
  }

  /** Called when the held piece has landed. */
  land(): void {
    this.lights.land();
  }

  /** Marks where a held piece belongs, in a player's first levels. */
  mark(piece: JigsawPiece | undefined): void {
    const { isGuideLevel, board } = this.scene.level;
    if (isGuideLevel) this.lights.mark(piece ? coveredCells(piece.shape, piece.target, board.cols) : []);
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (this.scene.level.pictureKey) this.renderPicture(canvas);
    else this.renderPlate(canvas);
  }

  private renderPicture(canvas: CanvasRenderingContext2D): void {
    const { picture, layout } = this.scene;
    const { left, top, width, height } = layout.boardRect;
    canvas.save();
    // Without its picture, a level has square corners but can still be played.
    if (!picture) canvas.clip(this.openCells());
    canvas.fillStyle = "#4c3175";
    canvas.fillRect(left, top, width, height);
    this.renderGrid(canvas);
    this.lights.render(canvas);
    // This keeps only what the mask covers, so nothing else may be on this canvas yet.
    canvas.globalCompositeOperation = "destination-in";
    if (picture) canvas.drawImage(picture.mask, left, top, width, height);
    canvas.restore();
    if (picture) canvas.drawImage(picture.border, left, top, width, height);
  }

  private openCells(): Path2D {
    const { level, layout } = this.scene;
    const { cells, cols } = level.board;
    const path = new Path2D();
    cells.forEach(({ count }, index) => {
      if (count === wall) return;
      const cell = rectOnBoard(layout, oneCell, { row: Math.floor(index / cols), col: index % cols });
      path.rect(cell.left, cell.top, cell.width, cell.height);
    });
    return path;
  }

  /** The board of a square level has a glowing rim. */
  private renderPlate(canvas: CanvasRenderingContext2D): void {
    const { boardRect, boardPadding } = this.scene.layout;
    const { left, top, width, height } = this.boardRect;
    canvas.save();
    canvas.beginPath();
    canvas.roundRect(left, top, width, height, boardPadding);
    canvas.shadowColor = argbToCss(0xffef6eff, 0.5);
    canvas.shadowBlur = 8 * canvas.getTransform().a;
    canvas.fillStyle = "#210945";
    canvas.fill();
    canvas.shadowColor = "transparent";
    canvas.lineWidth = 2.5;
    canvas.strokeStyle = "#8c25d7";
    canvas.stroke();
    canvas.lineWidth = 2;
    canvas.strokeStyle = argbToCss(0xffffffff, 0.3);
    canvas.stroke();
    this.renderGrid(canvas);
    canvas.beginPath();
    canvas.rect(boardRect.left, boardRect.top, boardRect.width, boardRect.height);
    canvas.clip();
    this.lights.render(canvas);
    canvas.restore();
  }

  private renderGrid(canvas: CanvasRenderingContext2D): void {
    const { level, layout } = this.scene;
    const { rows, cols } = level.board;
    const { left, top, width, height } = layout.boardRect;
    const pitch = layout.cellWidth + 1;
    canvas.strokeStyle = argbToCss(0xffaf68e3, 0.46);
    canvas.lineWidth = 1.5;
    canvas.beginPath();
    for (let row = 1; row < rows; row++) {
      canvas.moveTo(left + 0.5, top + row * pitch + 0.5);
      canvas.lineTo(left + width - 0.5, top + row * pitch + 0.5);
    }
    for (let col = 1; col < cols; col++) {
      canvas.moveTo(left + col * pitch + 0.5, top + 0.5);
      canvas.lineTo(left + col * pitch + 0.5, top + height - 0.5);
    }
    canvas.stroke();
  }
}
