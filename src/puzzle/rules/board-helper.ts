import { roundHalfAwayFromZero } from "../../base/numbers";
import { type BoardCells, type BoardPosition, boardSize, positionOf } from "./board-cells";
import type { CandidateData } from "./candidate-data";
import { MatchedData } from "./matched-data";
import type { WipedData } from "./wiped-data";

const isOnBoard = (shape: CandidateData, { row, col }: BoardPosition): boolean =>
  row >= 0 && col >= 0 && row + shape.rows <= boardSize && col + shape.cols <= boardSize;

/** Whether a shape fits with its top-left cell at this position. */
export const canMatch = (board: BoardCells, shape: CandidateData, position: BoardPosition): boolean =>
  isOnBoard(shape, position) &&
  shape.cells.every((cell, index) => {
    const row = position.row + Math.floor(index / shape.cols);
    const col = position.col + (index % shape.cols);
    return cell.count === 0 || board[row * boardSize + col]?.count === 0;
  });

/** The first positions where a shape fits: two are enough to know whether there is a choice. */
export function getMatched(board: BoardCells, shape: CandidateData, limit = 2): BoardPosition[] {
  const positions: BoardPosition[] = [];
  for (let row = 0; row <= boardSize - shape.rows; row++) {
    for (let col = 0; col <= boardSize - shape.cols; col++) {
      if (canMatch(board, shape, { row, col })) positions.push({ row, col });
      if (positions.length === limit) return positions;
    }
  }
  return positions;
}

/**
 * Where a dragged piece would land, given the offset of its top-left corner from the board's: it snaps to the nearest
 * cell. A piece beyond the board's edge gets the position 10, 10 and doesn't fit.
 */
export function getMatchedData(
  board: BoardCells,
  shape: CandidateData,
  offset: { x: number; y: number },
  cellWidth: number,
): MatchedData {
  const pitch = cellWidth + 1;
  const position = {
    row: roundHalfAwayFromZero(offset.y / pitch),
    col: roundHalfAwayFromZero(offset.x / pitch),
  };
  return isOnBoard(shape, position)
    ? new MatchedData(shape, position.row, position.col, canMatch(board, shape, position))
    : new MatchedData(shape, boardSize, boardSize, false);
}

/** The board after a drop: the piece's cells are added, then each cell of a full line is wiped once. */
export const boardAfterDrop = (board: BoardCells, wiped: WipedData, matched?: MatchedData): BoardCells =>
  board.map((cell, index) => {
    const { row, col } = positionOf(index);
    const filled = matched?.containsAndNotEmpty(row, col) ? matched.cellAt(row, col) : cell;
    return wiped.contains(row, col) ? filled.wipeOnce() : filled;
  });
