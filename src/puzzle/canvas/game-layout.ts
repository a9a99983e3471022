import { centreOf, inflated, type Point, type Rect, rectAround, type Size } from "../../canvas/geometry";
import { emptyBoard, positionOf } from "../rules/board-cells";

/** Where everything of a classic game lies on its canvas. */
export interface GameLayout {
  readonly cellWidth: number;
  readonly barRect: Rect;
  /** The 10 × 10 cells and the 11 lines between and around them. */
  readonly boardRect: Rect;
  /** The frame around the cells. */
  readonly boardPadding: number;
  readonly propRow: Rect | undefined;
  readonly trayCenter: Point;
  readonly trayHeight: number;
  /** The size of a piece in the tray, next to its size on the board. */
  readonly trayScale: number;
}

interface Surroundings {
  /** The parts of the screen that belong to the phone. */
  readonly insets: { readonly top: number; readonly bottom: number };
  /** Kept free at the bottom for the banner. */
  readonly bannerHeight: number;
  readonly hasPropRow: boolean;
}

const smallestGap = 12;
const boardPaddingBefore = 6;

/** Bar, board, prop row and tray from top to bottom, as large as the screen lets them be. */
export function measureLayout(size: Size, { insets, bannerHeight, hasPropRow }: Surroundings): GameLayout {
  const { width, height } = size;
  const props = hasPropRow ? 1 : 0;
  const gaps = hasPropRow ? 3 : 2;
  const around = insets.top + 16 + bannerHeight + insets.bottom + 2 * boardPaddingBefore;

  let cellWidth = Math.round((0.92 * width - 11) / 10);
  let gap = (height - around - (5.2 + props) * cellWidth - 0.92 * width) / gaps;
  if (gap < smallestGap) {
    gap = smallestGap;
    cellWidth = (height - around - gap * gaps - 11) / (15.2 + props);
  }

  const side = 10 * cellWidth + 11;
  const boardPadding = (side * 15) / 688;
  const rowHeight = 2.6 * cellWidth;
  const x = width / 2;
  const below = (rect: Rect, distance: number, rectHeight: number): Rect =>
    rectAround(
      { x, y: rect.top + rect.height + distance + rectHeight / 2 },
      side + 2 * boardPadding,
      rectHeight,
    );

  const barRect = rectAround({ x, y: insets.top + 16 + rowHeight / 2 }, side + 2 * boardPadding, rowHeight);
  const frame = below(barRect, gap / 2, side + 2 * boardPadding);
  const propRow = below(frame, gap / 2, hasPropRow ? cellWidth + 5 : 0);
  const tray = below(propRow, gap / 2, rowHeight);
  return {
    cellWidth,
    barRect,
    boardRect: inflated(frame, -boardPadding),
    boardPadding,
    propRow: hasPropRow ? propRow : undefined,
    trayCenter: centreOf(tray),
    trayHeight: rowHeight,
    trayScale: 0.44,
  };
}

/** Where each of the board's 100 cells is drawn: a tile covers half of the lines around it. */
export const cellRects = ({ boardRect, cellWidth }: Pick<GameLayout, "boardRect" | "cellWidth">): Rect[] =>
  emptyBoard.map((_, index) => {
    const { row, col } = positionOf(index);
    return {
      left: boardRect.left + col * (cellWidth + 1),
      top: boardRect.top + row * (cellWidth + 1),
      width: cellWidth + 2,
      height: cellWidth + 2,
    };
  });
