import { centreOf, inflated, type Point, type Rect, type Size } from "../../canvas/geometry";
import { type BoardPosition, emptyBoard, positionOf } from "../rules/board-cells";

/** Where all parts of a classic game are on its canvas. */
export interface GameLayout {
  readonly cellWidth: number;
  readonly barRect: Rect;
  /** The 10 × 10 cells and the 11 lines between and around them. */
  readonly boardRect: Rect;
  /** Where each of the board's 100 cells is drawn: a tile covers half of the lines around it. */
  readonly cellRects: readonly Rect[];
  /** The width of the frame around the cells. */
  readonly boardPadding: number;
  readonly propRow: Rect | undefined;
  readonly trayCenter: Point;
  readonly trayHeight: number;
  /** The size of a piece in the tray, relative to its size on the board. */
  readonly trayScale: number;
}

interface Surroundings {
  /** Kept free for the phone's own bars, and for a banner. */
  readonly insets: { readonly top: number; readonly bottom: number };
  readonly hasPropRow: boolean;
}

const smallestGap = 8;
/** In cells. Makes the bar's buttons large enough for a finger. */
const barRows = 2.9;
/**
 * The size of pieces in the tray relative to the board, and the tray's height in cells: the longest piece fits both
 * horizontally and vertically. Without props there is no holder slot either, which leaves more room for each piece.
 */
const trays = { withHolder: { trayScale: 0.44, trayRows: 2.6 }, alone: { trayScale: 0.6, trayRows: 3.3 } };
/** In cells: without props, this gap to the board keeps a piece that has just left its slot off the board. */
const clearRows = 0.8;
/** The width of the board's frame on both sides, relative to the cells inside. */
const frameShare = 30 / 688;

/**
 * Places the bar, the board, the row of props and the tray from top to bottom, as large as the screen allows. The
 * remaining height is distributed evenly between them, as long as the tray keeps its distance from the board.
 */
export function measureLayout(size: Size, { insets, hasPropRow }: Surroundings): GameLayout {
  const { trayScale, trayRows } = hasPropRow ? trays.withHolder : trays.alone;
  const propRows = hasPropRow ? 1 : 0;
  const gaps = hasPropRow ? 5 : 4;
  const height = size.height - insets.top - insets.bottom;
  const heightAt = (cellWidth: number) =>
    (1 + frameShare) * (10 * cellWidth + 11) + (barRows + trayRows + propRows) * cellWidth + 5 * propRows;
  const leastOverTray = (cellWidth: number) => (hasPropRow ? smallestGap : clearRows * cellWidth);
  const leastAt = (cellWidth: number) =>
    heightAt(cellWidth) + (gaps - 1) * smallestGap + leastOverTray(cellWidth);
  const widest = Math.round((0.92 * size.width - 11) / 10);
  const highest = (height - leastAt(0)) / (leastAt(1) - leastAt(0));
  const cellWidth = Math.min(widest, highest);
  const room = height - heightAt(cellWidth);
  const gapOverTray = Math.max(room / gaps, leastOverTray(cellWidth));
  const gap = (room - gapOverTray) / (gaps - 1);

  const side = 10 * cellWidth + 11;
  const frameWidth = (1 + frameShare) * side;
  const left = (size.width - frameWidth) / 2;
  const below = (bottom: number, rectHeight: number, distance = gap): Rect => ({
    left,
    top: bottom + distance,
    width: frameWidth,
    height: rectHeight,
  });
  const barRect = below(insets.top, barRows * cellWidth);
  const frame = below(barRect.top + barRect.height, frameWidth);
  const propRow = hasPropRow ? below(frame.top + frameWidth, cellWidth + 5) : undefined;
  const overTray = propRow ?? frame;
  const tray = below(overTray.top + overTray.height, trayRows * cellWidth, gapOverTray);
  const boardPadding = (frameShare * side) / 2;
  const boardRect = inflated(frame, -boardPadding);
  return {
    cellWidth,
    barRect,
    boardRect,
    cellRects: cellRectsOn(boardRect, cellWidth),
    boardPadding,
    propRow,
    trayCenter: centreOf(tray),
    trayHeight: tray.height,
    trayScale,
  };
}

/** The middle of a piece whose upper left corner is in this cell of the board. */
export const centreOnBoard = (
  { boardRect, cellWidth }: Pick<GameLayout, "boardRect" | "cellWidth">,
  { rows, cols }: { readonly rows: number; readonly cols: number },
  { row, col }: BoardPosition,
): Point => ({
  x: boardRect.left + (col + cols / 2) * (cellWidth + 1),
  y: boardRect.top + (row + rows / 2) * (cellWidth + 1),
});

const cellRectsOn = ({ left, top }: Rect, cellWidth: number): Rect[] =>
  emptyBoard.map((_, index) => {
    const { row, col } = positionOf(index);
    return {
      left: left + col * (cellWidth + 1),
      top: top + row * (cellWidth + 1),
      width: cellWidth + 2,
      height: cellWidth + 2,
    };
  });
