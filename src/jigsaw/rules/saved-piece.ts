import type { BoardPosition } from "../../puzzle/rules/board-cells";
import { CandidateData } from "../../puzzle/rules/candidate-data";

/** A piece, and the board's cell under its upper left corner if it is on the board. */
interface SavedPiece {
  readonly shape: CandidateData;
  readonly place: BoardPosition | undefined;
}

/** "0-1,1|0,1-3,4" is on the board at row 3, column 4; "1-1,1|0,1--1,-1" is in the tray, and so is a shape alone. */
export function readPiece(text: string): SavedPiece {
  const [state = "", shape = state, position = ""] = text.split("-");
  const [, row, col] = /^(\d+),(\d+)$/.exec(position) ?? [];
  const place = state === "0" && row && col ? { row: Number(row), col: Number(col) } : undefined;
  return { shape: CandidateData.fromString(shape), place };
}

export const writePiece = ({ shape, place }: SavedPiece): string =>
  place ? `0-${shape}-${place.row},${place.col}` : `1-${shape}--1,-1`;

/** The number that marks the piece's cells on the board. */
export const numberOf = (shape: CandidateData): number => Math.max(...shape.cells.map(({ count }) => count));
