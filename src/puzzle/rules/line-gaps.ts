import { type BoardCells, boardSize, positionOf } from "./board-cells";

/** The empty cells of the board's lines as bits: first the ten rows, then the ten columns. */
export type LineGaps = readonly number[];

const allCells = (1 << boardSize) - 1;

export function gapsOf(board: BoardCells): LineGaps {
  const gaps = new Array<number>(2 * boardSize).fill(0);
  board.forEach((cell, index) => {
    if (cell.count !== 0) return;
    const { row, col } = positionOf(index);
    gaps[row] = (gaps[row] ?? 0) | (1 << col);
    gaps[boardSize + col] = (gaps[boardSize + col] ?? 0) | (1 << row);
  });
  return gaps;
}

/** Empties every full line. */
export function wipeLines(gaps: LineGaps): LineGaps {
  const full = (first: number) =>
    gaps
      .slice(first, first + boardSize)
      .reduce((bits, gap, line) => (gap === 0 ? bits | (1 << line) : bits), 0);
  const rows = full(0);
  const cols = full(boardSize);
  return gaps.map((gap, line) => (gap === 0 ? allCells : gap | (line < boardSize ? cols : rows)));
}
