import type { GameObj } from "../../canvas/game-obj";
import { GameThemeItem } from "../../canvas/game-theme-item";
import { inflated, type Point, type Rect } from "../../canvas/geometry";
import type { Drop } from "../engine/game-host";
import type { TrayPiece } from "../engine/tray-piece";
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

  /** Marks the place of a piece that fits in only one; nothing once the piece is let go. */
  hint(_piece: TrayPiece | undefined): void {}

  /** Plays what a drop did to the board. Called right after the engine took it. */
  showDrop(_drop: Drop): void {}

  /** The veil over a lost game. It stays until the game goes on or a new one begins. */
  startGameOverAnimation(onFinish: () => void): void {
    onFinish();
  }

  /** The lost game goes on: a bomb clears the board's middle, in the engine too. */
  startRebornBombAnimation(onFinish: () => void): void {
    onFinish();
  }

  /** Clears a solved board cell by cell, in the engine too. */
  startGameSuccessAnim(onFinish: () => void): void {
    onFinish();
  }

  /** The board with its frame. */
  get boardRect(): Rect {
    const { boardRect, boardPadding } = this.scene.layout;
    return inflated(boardRect, boardPadding);
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.renderBoard(canvas);
  }

  /** The board without the veil, also for pictures of it elsewhere. */
  renderBoard(canvas: CanvasRenderingContext2D): void {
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
