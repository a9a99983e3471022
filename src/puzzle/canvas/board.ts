import type { GameObj } from "../../canvas/game-obj";
import { GameThemeItem } from "../../canvas/game-theme-item";
import { inflated, type Point, type Rect } from "../../canvas/geometry";
import { boardSize } from "../rules/board-cells";
import { getMatchedData } from "../rules/board-helper";
import type { MatchedData } from "../rules/matched-data";
import type { Candidate } from "./candidate";
import type { Scene } from "./scene";

/** The 10 × 10 board: its cells, and where the dragged piece would land. */
export class Board implements GameObj {
  private readonly background: GameThemeItem;
  private matched: MatchedData | undefined;

  constructor(private readonly scene: Scene) {
    this.background = new GameThemeItem(scene.stage, scene.theme.boardBgColor);
  }

  /** Shows where a piece would land, and answers it. */
  hover(candidate: Candidate | undefined): MatchedData | undefined {
    const { engine, layout } = this.scene;
    this.matched =
      candidate &&
      getMatchedData(engine.board, candidate.piece.shape, this.offsetOf(candidate), layout.cellWidth);
    return this.matched;
  }

  render(canvas: CanvasRenderingContext2D): void {
    const { engine, layout, looks } = this.scene;
    this.background.render(canvas, inflated(layout.boardRect, layout.boardPadding));
    engine.board.forEach((cell, index) => {
      const row = Math.floor(index / boardSize);
      const col = index % boardSize;
      const rect = inflated(this.rectOf(row, col), 1);
      if (cell.isFilled) looks.render(canvas, cell, rect);
      else if (this.matched?.fits && this.matched.containsAndNotEmpty(row, col)) {
        looks.render(canvas, this.matched.cellAt(row, col), rect, 0.3);
      }
    });
  }

  private offsetOf({ viewport }: Candidate): Point {
    const { boardRect } = this.scene.layout;
    return { x: viewport.left - boardRect.left, y: viewport.top - boardRect.top };
  }

  private rectOf(row: number, col: number): Rect {
    const { boardRect, cellWidth } = this.scene.layout;
    return {
      left: boardRect.left + 1 + col * (cellWidth + 1),
      top: boardRect.top + 1 + row * (cellWidth + 1),
      width: cellWidth,
      height: cellWidth,
    };
  }
}
