import { roundHalfAwayFromZero } from "../../base/numbers";
import type { Point } from "../../canvas/geometry";
import type { BlockData } from "../../puzzle/rules/block-data";
import type { BoardPosition } from "../../puzzle/rules/board-cells";
import type { CandidateData } from "../../puzzle/rules/candidate-data";
import { wall } from "./casual-game-data";

export interface JigsawBoard {
  readonly rows: number;
  readonly cols: number;
  readonly cells: readonly BlockData[];
  /** The numbers of the pieces that hints have fixed. */
  readonly hintList: readonly number[];
}

/** The board's cell nearest to a dragged piece's upper left corner, given that corner's offset from the board's. */
export const landingOf = (offset: Point, cellWidth: number): BoardPosition => ({
  row: roundHalfAwayFromZero(offset.y / (cellWidth + 1)),
  col: roundHalfAwayFromZero(offset.x / (cellWidth + 1)),
});

/** A piece may cover other pieces, but neither walls nor pieces that hints have fixed. */
export function blockJigsawCanMatch(
  { rows, cols, cells, hintList }: JigsawBoard,
  shape: CandidateData,
  { row, col }: BoardPosition,
): boolean {
  if (row < 0 || col < 0 || row + shape.rows > rows || col + shape.cols > cols) return false;
  return coveredCells(shape, { row, col }, cols).every((index) => {
    const count = cells[index]?.count ?? wall;
    return count !== wall && !hintList.includes(count);
  });
}

/** The indices of the board's cells under the piece's filled cells. */
export const coveredCells = (shape: CandidateData, { row, col }: BoardPosition, cols: number): number[] =>
  shape
    .getPathIndex()
    .map((index) => (row + Math.floor(index / shape.cols)) * cols + col + (index % shape.cols));
