import type { BlockData } from "./block-data";
import type { CandidateData } from "./candidate-data";

/** Where a piece would land. Row and column are the board cell under its top-left cell. */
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

  /** The piece's cell over a cell of the board; empty beside the piece. */
  cellAt(row: number, col: number): BlockData {
    return this.shape.getAValue(row - this.row, col - this.col);
  }

  containsAndNotEmpty(row: number, col: number): boolean {
    return this.cellAt(row, col).isFilled;
  }
}
