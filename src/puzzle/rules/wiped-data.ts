/*
 * Finds the full rows and columns of a board, optionally with a piece laid over it, and prices
 * them. The static method counts filled cells per line and keeps the complete lines; the getters
 * and the score work from those two sets alone.
 */
import { type BoardCells, boardSize, positionOf } from "./board-cells";
import type { MatchedData } from "./matched-data";

/**
 * Indexed by the number of lines; more than six score like six. Three lines at combo 2 give 60 × 2
 * = 120.
 */
const lineScores = [0, 10, 30, 60, 120, 200, 300];

/** The lines that are full, or would be after a drop. */
export class WipedData {
  constructor(
    readonly rows: ReadonlySet<number>,
    readonly cols: ReadonlySet<number>,
  ) {}

  static create(board: BoardCells, matched?: MatchedData): WipedData {
    const inRow = new Array<number>(boardSize).fill(0);
    const inCol = new Array<number>(boardSize).fill(0);
    board.forEach((cell, index) => {
      const { row, col } = positionOf(index);
      // A piece that doesn't fit is ignored, so only lines already full on the board are found.
      if (!cell.isFilled && !(matched?.fits && matched.containsAndNotEmpty(row, col))) return;
      inRow[row] = (inRow[row] ?? 0) + 1;
      inCol[col] = (inCol[col] ?? 0) + 1;
    });
    return new WipedData(fullLines(inRow), fullLines(inCol));
  }

  /** A row and a column that cross count as two lines. */
  get lineCount(): number {
    return this.rows.size + this.cols.size;
  }

  get willWipe(): boolean {
    return this.lineCount > 0;
  }

  contains(row: number, col: number): boolean {
    return this.rows.has(row) || this.cols.has(col);
  }

  calculateScore(combo: number): number {
    return (lineScores[Math.min(this.lineCount, lineScores.length - 1)] ?? 0) * combo;
  }
}

const fullLines = (counts: readonly number[]): ReadonlySet<number> =>
  new Set(counts.flatMap((count, line) => (count === boardSize ? line : [])));
