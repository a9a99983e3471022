import type { BlockData } from "./block-data";
import { boardSize } from "./board-cells";
import type { CandidateData } from "./candidate-data";

/** Where a piece would land. Row and column are those of the board's cell under its top-left cell. */
export class MatchedData {
  constructor(
    readonly shape: CandidateData,
    readonly row: number,
    readonly col: number,
    readonly fits: boolean,
  ) {}

  isSamePosition(other: MatchedData | undefined): boolean {
    return this.shape === other?.shape && this.row === other.row && this.col === other.col;
  }

  /** The piece's cell over this cell of the board; empty outside the piece. */
  cellAt(row: number, col: number): BlockData {
    return this.shape.getAValue(row - this.row, col - this.col);
  }

  containsAndNotEmpty(row: number, col: number): boolean {
    return this.cellAt(row, col).isFilled;
  }

  /** The piece's filled cells, by the indices of the board's cells that they cover. */
  coveredCells(): ReadonlyMap<number, BlockData> {
    const { shape, row, col } = this;
    return new Map(
      shape.cells.flatMap((cell, index) =>
        cell.isFilled
          ? [[(row + Math.floor(index / shape.cols)) * boardSize + col + (index % shape.cols), cell]]
          : [],
      ),
    );
  }
}
