import { BlockData } from "../../puzzle/rules/block-data";
import type { BoardCells } from "../../puzzle/rules/board-cells";

/** The first challenge begins with one row to fill with a piece that carries two items. */
const lessonRow = 4;

export const lessonBoard: BoardCells = Array.from({ length: 100 }, (_, index) => {
  const isInRow = Math.floor(index / 10) === lessonRow;
  const isGap = index % 10 >= 3 && index % 10 <= 6;
  return new BlockData(isInRow ? (isGap ? 0 : 1) : -1);
});

export const lessonGap: ReadonlySet<number> = new Set([43, 44, 45, 46]);

export const lessonTray = ["0-1", "1-1,1:1:1,1:1:1,1", "0-1", "0-1"];
