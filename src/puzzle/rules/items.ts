import { type Random, shuffled } from "../../base/random";
import { BlockData } from "./block-data";
import { type BoardCells, positionOf } from "./board-cells";
import type { CandidateData } from "./candidate-data";
import type { MatchedData } from "./matched-data";
import type { WipedData } from "./wiped-data";

/** An item that was collected when its cell was wiped. */
export interface CollectedItem {
  readonly id: number;
  /** The index of its cell on the board. */
  readonly index: number;
}

/** Puts items on random cells of a piece, one on each. Items without a free cell are left out. */
export const withItems = (shape: CandidateData, ids: readonly number[], random: Random): CandidateData =>
  shuffled(random, shape.getPathIndex())
    .slice(0, ids.length)
    .reduce(
      (piece, cell, place) => piece.setAValueByIndex(cell, BlockData.collection(ids[place] ?? 0, 1)),
      shape,
    );

interface WipingDrop {
  readonly before: BoardCells;
  readonly matched: MatchedData;
  readonly wiped: WipedData;
}

/** The items that a drop has wiped, on the board and on the piece itself. */
export const collectedItems = ({ before, matched, wiped }: WipingDrop): readonly CollectedItem[] =>
  before.flatMap((cell, index) => {
    const { row, col } = positionOf(index);
    if (!wiped.contains(row, col)) return [];
    return itemIn(matched.containsAndNotEmpty(row, col) ? matched.cellAt(row, col) : cell, index);
  });

/** The items that leave a board when these cells are wiped. */
export const itemsOn = (board: BoardCells, indices: readonly number[]): readonly CollectedItem[] =>
  indices.flatMap((index) => itemIn(board[index] ?? BlockData.empty, index));

const itemIn = ({ type, count, extra }: BlockData, index: number): CollectedItem | [] =>
  type === "coin" && count === 1 ? { id: extra, index } : [];
