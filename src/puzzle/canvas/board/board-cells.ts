import { centreOf, type Rect, rectAround } from "../../../canvas/geometry";
import type { BlockData } from "../../rules/block-data";
import { boardSize } from "../../rules/board-cells";
import type { MatchedData } from "../../rules/matched-data";
import type { GameLayout } from "../game-layout";

export const allCells = Array.from({ length: boardSize * boardSize }, (_, index) => index);

type BoardPlace = Pick<GameLayout, "boardRect" | "cellWidth">;

/** Where a cell is drawn: a tile covers half of the lines around it. */
export function cellRect({ boardRect, cellWidth }: BoardPlace, index: number): Rect {
  const { row, col } = placeOf(index);
  return {
    left: boardRect.left + col * (cellWidth + 1),
    top: boardRect.top + row * (cellWidth + 1),
    width: cellWidth + 2,
    height: cellWidth + 2,
  };
}

/** All 100 of them. */
export const cellRects = (layout: BoardPlace): Rect[] => allCells.map((index) => cellRect(layout, index));

export const placeOf = (index: number) => ({ row: Math.floor(index / boardSize), col: index % boardSize });

/** The same rectangle smaller, around the same centre. */
export const shrunk = (rect: Rect, scale: number): Rect =>
  rectAround(centreOf(rect), scale * rect.width, scale * rect.height);

/** The filled cells of a piece, by the board's cells that they cover. */
export const coveredCells = ({
  shape,
  row,
  col,
}: Pick<MatchedData, "shape" | "row" | "col">): ReadonlyMap<number, BlockData> =>
  new Map(
    shape.cells.flatMap((cell, index) =>
      cell.isFilled
        ? [[(row + Math.floor(index / shape.cols)) * boardSize + col + (index % shape.cols), cell]]
        : [],
    ),
  );
