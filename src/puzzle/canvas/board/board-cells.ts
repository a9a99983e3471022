import { centreOf, inflated, type Rect, rectAround } from "../../../canvas/geometry";
import type { BlockData } from "../../rules/block-data";
import { boardSize } from "../../rules/board-cells";
import type { MatchedData } from "../../rules/matched-data";
import type { GameLayout } from "../game-layout";

/** Where each of the 100 cells is drawn: a tile covers half of the lines around its cell. */
export const cellRects = ({ boardRect, cellWidth }: Pick<GameLayout, "boardRect" | "cellWidth">): Rect[] =>
  Array.from({ length: boardSize * boardSize }, (_, index) => {
    const { row, col } = placeOf(index);
    const cell = {
      left: boardRect.left + 1 + col * (cellWidth + 1),
      top: boardRect.top + 1 + row * (cellWidth + 1),
      width: cellWidth,
      height: cellWidth,
    };
    return inflated(cell, 1);
  });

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
