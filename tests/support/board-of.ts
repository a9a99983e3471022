import { BlockData } from "../../src/puzzle/rules/block-data";
import { type BoardCells, emptyBoard } from "../../src/puzzle/rules/board-cells";

/** A board drawn with one character for each cell: "#" is filled. Rows that are left out are empty. */
export function boardOf(...rows: string[]): BoardCells {
  const drawn = rows.join("");
  return emptyBoard.map((cell, index) => (drawn[index] === "#" ? new BlockData(1) : cell));
}
