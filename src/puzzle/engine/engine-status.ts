import { type BoardCells, boardSize } from "../rules/board-cells";
import { getMatched } from "../rules/board-helper";
import type { TrayPiece } from "./tray-piece";

/** Describes a game's state for the log. The text is built later, from a copy of what the next move would change. */
export function engineStatus(label: string, board: BoardCells, pieces: readonly TrayPiece[]): () => string {
  const tray = pieces.map(({ shape, used, disabled }) => ({ shape, used, disabled }));
  return () => {
    const candidates = tray.map(({ shape }) => shape.toSimpleString()).join(" ");
    const cells = board.map(({ count }) => count).join("|");
    const hidden = tray.map(({ used }) => used).join();
    const disabled = tray.map((piece) => piece.disabled).join();
    const matched = tray.map(({ shape, used }) => {
      // Only the first positions: finding all of them would take longer than the move.
      const positions = used ? [] : getMatched(board, shape);
      return `[${positions.map(({ row, col }) => row * boardSize + col)}]`;
    });
    return [
      `${label} candidate:${candidates}`,
      `${label} board:${cells}`,
      `${label} hideList:${hidden} disableList:${disabled}  matched:${matched}`,
    ].join("\n");
  };
}
