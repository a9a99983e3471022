import { centreOf, type Point, type Rect, rectAround, type Size } from "../../canvas/geometry";
import { measureLayout } from "../../puzzle/canvas/game-layout";
import type { BoardPosition } from "../../puzzle/rules/board-cells";

/** Where all parts of a jigsaw level are on its canvas. */
export interface CasualLayout {
  readonly cellWidth: number;
  /** The cell width that a board of 10 rows would have: the same for every level. */
  readonly unitWidth: number;
  readonly barRect: Rect;
  /** The cells and the lines between and around them. */
  readonly boardRect: Rect;
  /** The width of the frame around the cells. */
  readonly boardPadding: number;
  /** Across the whole screen, like the tray. */
  readonly propRow: Rect | undefined;
  readonly tray: Rect;
}

interface Surroundings {
  /** Kept free for the phone's own bars, and for a banner. */
  readonly insets: { readonly top: number; readonly bottom: number };
  readonly hasPropRow: boolean;
}

const smallestGap = 12;
const boardPadding = 5;

/** Places the bar, the board, the row of props and the tray from top to bottom. */
export function measureCasualLayout(
  rows: number,
  size: Size,
  { insets, hasPropRow }: Surroundings,
): CasualLayout {
  return hasPropRow ? measureWithProps(rows, size, insets) : measureWithoutProps(rows, size, insets);
}

/** Boards of fewer than 10 rows have the cells of a board with 10. */
function measureWithProps(
  rows: number,
  { width, height }: Size,
  insets: Surroundings["insets"],
): CasualLayout {
  const cells = Math.max(rows, 10);
  // These heights are in cells, so they grow with the number of cells, which get smaller.
  const share = cells / 10;
  const bar = 1.1 * share;
  const props = 1.5 * share;
  const tray = 4.5 * share;
  const gaps = 3.2;
  const around = insets.top + 16 + insets.bottom + 2 * boardPadding;

  let cellWidth = Math.round((0.92 * width - (cells + 1)) / cells);
  let gap = (height - around - 0.92 * width - (bar + props + tray) * cellWidth) / gaps;
  if (gap < smallestGap) {
    gap = smallestGap;
    cellWidth = (height - around - gap * gaps - (cells + 1)) / (cells + bar + props + tray);
  }

  const x = width / 2;
  const sideOf = (count: number) => count * (cellWidth + 1) + 1;
  const barRect = rectAround({ x, y: insets.top + 16 + (bar * cellWidth) / 2 }, width, bar * cellWidth);
  const half = sideOf(cells) / 2;
  const board: Point = { x, y: centreOf(barRect).y + 1.5 * gap + boardPadding + half };
  const propRow = rectAround(
    { x, y: board.y + half + boardPadding + (props * cellWidth) / 2 + gap },
    width,
    props * cellWidth,
  );
  const trayHeight = tray * cellWidth;
  return {
    cellWidth,
    unitWidth: cellWidth * share,
    barRect,
    boardRect: rectAround(board, sideOf(rows)),
    boardPadding,
    propRow,
    tray: rectAround({ x, y: propRow.top + propRow.height + 0.7 * gap + trayHeight / 2 }, width, trayHeight),
  };
}

/** As in a classic game: a level fills the same board, whatever its number of rows. */
function measureWithoutProps(rows: number, size: Size, insets: Surroundings["insets"]): CasualLayout {
  const classic = measureLayout(size, { insets, hasPropRow: false });
  const { barRect, boardRect, boardPadding, trayCenter, trayHeight } = classic;
  return {
    cellWidth: (boardRect.width - (rows + 1)) / rows,
    unitWidth: classic.cellWidth,
    barRect,
    boardRect,
    boardPadding,
    propRow: undefined,
    tray: rectAround({ x: size.width / 2, y: trayCenter.y }, size.width, trayHeight),
  };
}

export const oneCell = { rows: 1, cols: 1 };

/** An area of the board, with the lines between and around its cells. It starts at this position. */
export const rectOnBoard = (
  { boardRect, cellWidth }: Pick<CasualLayout, "boardRect" | "cellWidth">,
  { rows, cols }: { readonly rows: number; readonly cols: number },
  { row, col }: BoardPosition,
): Rect => ({
  left: boardRect.left + col * (cellWidth + 1),
  top: boardRect.top + row * (cellWidth + 1),
  width: cols * (cellWidth + 1) + 1,
  height: rows * (cellWidth + 1) + 1,
});
