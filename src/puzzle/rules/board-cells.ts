import { BlockData } from "./block-data";

export const boardSize = 10;

/** The board's 100 cells, row by row. */
export type BoardCells = readonly BlockData[];

export interface BoardPosition {
  row: number;
  col: number;
}

/** The position of the cell with this index. */
export const positionOf = (index: number): BoardPosition => ({
  row: Math.floor(index / boardSize),
  col: index % boardSize,
});

export const emptyBoard: BoardCells = Array.from({ length: boardSize * boardSize }, () => BlockData.empty);
