import type { GameObj } from "../../canvas/game-obj";
import { centreOf, type Point, type Rect, rectAround } from "../../canvas/geometry";
import type { TrayPiece } from "../engine/tray-piece";
import type { Scene } from "./scene";

/** A piece of the tray as the player sees it: small in its slot, or as large as the board under the finger. */
export class Candidate implements GameObj {
  private centre: Point;
  private scale: number;

  constructor(
    private readonly scene: Scene,
    readonly piece: TrayPiece,
    readonly slot: Rect,
  ) {
    this.centre = centreOf(slot);
    this.scale = scene.layout.trayScale;
  }

  /** The piece at board size around where it is. */
  get viewport(): Rect {
    const pitch = this.scene.layout.cellWidth + 1;
    return rectAround(this.centre, this.piece.shape.cols * pitch, this.piece.shape.rows * pitch);
  }

  /** Under the finger, but high enough to be seen. */
  drag(finger: Point): void {
    this.scale = 1;
    this.centre = { x: finger.x, y: finger.y - 2 * this.scene.layout.cellWidth - this.viewport.height / 2 };
  }

  putBack(): void {
    this.scale = this.scene.layout.trayScale;
    this.centre = centreOf(this.slot);
  }

  render(canvas: CanvasRenderingContext2D): void {
    const { shape, used } = this.piece;
    if (used) return;
    const pitch = (this.scene.layout.cellWidth + 1) * this.scale;
    const left = this.centre.x - (shape.cols * pitch) / 2;
    const top = this.centre.y - (shape.rows * pitch) / 2;
    shape.cells.forEach((cell, index) => {
      if (!cell.isFilled) return;
      const rect = {
        left: left + (index % shape.cols) * pitch,
        top: top + Math.floor(index / shape.cols) * pitch,
        width: pitch,
        height: pitch,
      };
      this.scene.looks.render(canvas, cell, rect);
    });
  }
}
