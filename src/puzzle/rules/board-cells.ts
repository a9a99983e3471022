import { BlockData } from "./block-data";

export const boardSize = 10;

/** The board's 100 cells, row by row. */
export type BoardCells = readonly BlockData[];

export interface BoardPosition {
  row: number;
  col: number;
}

export const emptyBoard: BoardCells = Array.from({ length: boardSize * boardSize }, () => BlockData.empty);
