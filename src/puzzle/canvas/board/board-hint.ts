import { easeIn } from "../../../base/easing";
import { GameAnimation } from "../../../canvas/game-animation";
import { GameThemeItem } from "../../../canvas/game-theme-item";
import { type Rect, scaled } from "../../../canvas/geometry";
import type { TrayPiece } from "../../engine/tray-piece";
import { getMatched } from "../../rules/board-helper";
import { MatchedData } from "../../rules/matched-data";
import type { Scene } from "../scene";

/** Marks the place of a piece that fits in only one, and the gap that a lesson is about. */
export class BoardHint {
  private cells: ReadonlyMap<number, unknown> = new Map();
  private readonly mark: GameThemeItem;
  private readonly growth: GameAnimation;

  constructor(private readonly scene: Pick<Scene, "engine" | "screen" | "stage" | "theme">) {
    this.mark = new GameThemeItem(scene.stage, scene.theme.blockMatchedStyleType);
    this.growth = new GameAnimation(scene.stage, 0.4, { curve: easeIn });
  }

  show(piece: TrayPiece | undefined): void {
    if (this.cells.size > 0) this.scene.stage.invalidate();
    const [place, another] = piece ? getMatched(this.scene.engine.board, piece.shape) : [];
    this.cells =
      piece && place && !another
        ? new MatchedData(piece.shape, place.row, place.col, true).coveredCells()
        : new Map();
    if (this.cells.size > 0) this.growth.startAnimation();
  }

  /** Leaves out cells under the piece's ghost. */
  render(
    canvas: CanvasRenderingContext2D,
    rects: readonly Rect[],
    ghost: ReadonlyMap<number, unknown>,
  ): void {
    for (const index of this.scene.screen.markedCells ?? []) {
      if (!ghost.has(index)) this.mark.render(canvas, rects[index] as Rect);
    }
    for (const index of this.cells.keys()) {
      if (ghost.has(index)) continue;
      const rect = rects[index] as Rect;
      this.mark.render(canvas, this.growth.running ? scaled(rect, this.growth.value) : rect);
    }
  }
}
