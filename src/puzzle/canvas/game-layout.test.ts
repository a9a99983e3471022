/*
 * Measures layouts for several screens and walks down their parts to check that the gaps are
 * equal.
 */
import { expect, test } from "vitest";
import { measureLayout } from "./game-layout";

const bare = { insets: { top: 0, bottom: 0 }, hasPropRow: true };
const installed = { ...bare, insets: { top: 47, bottom: 34 } };

// On the 390 × 844 phone the width decides: (0.92 × 390 − 11) / 10 rounds to 35. The parts take
// about 609 of the height, and the other 235 make five gaps of 47. In the short window the height
// limits the cells, so the gaps shrink to their minimum of 8.
test.each([
  { name: "a phone", size: [390, 844], around: bare, cell: 35, gap: 47 },
  { name: "between notch and home bar", size: [390, 844], around: installed, cell: 35, gap: 30.8 },
  {
    name: "over a banner",
    size: [390, 844],
    around: { ...bare, insets: { top: 47, bottom: 87 } },
    cell: 35,
    gap: 20.2,
  },
  { name: "without props", size: [390, 844], around: { ...bare, hasPropRow: false }, cell: 35, gap: 62.6 },
  { name: "a small phone", size: [360, 640], around: bare, cell: 32, gap: 16.3 },
  { name: "a short window, whose cells are smaller", size: [375, 500], around: bare, cell: 26.2, gap: 8 },
])("all parts are evenly spaced: $name", ({ size: [width = 0, height = 0], around, cell, gap }) => {
  const layout = measureLayout({ width, height }, around);
  const { barRect, boardRect, boardPadding, propRow, trayCenter, trayHeight, cellWidth } = layout;
  expect(cellWidth).toBeCloseTo(cell, 1);
  expect(boardRect.width).toBeCloseTo(10 * cellWidth + 11);
  expect(boardRect.left + boardRect.width / 2).toBeCloseTo(width / 2);

  // The board's rect excludes its frame, but the gaps are measured from the frame.
  const frameTop = boardRect.top - boardPadding;
  const trayTop = trayCenter.y - trayHeight / 2;
  const parts = [
    [barRect.top, barRect.top + barRect.height],
    [frameTop, frameTop + boardRect.height + 2 * boardPadding],
    ...(propRow ? [[propRow.top, propRow.top + propRow.height]] : []),
    [trayTop, trayTop + trayHeight],
    [height - around.insets.bottom, height],
  ] as [number, number][];
  // Starting below the top inset and ending with the bottom one includes the outer gaps.
  let end = around.insets.top;
  for (const [start, next] of parts) {
    expect(start - end).toBeCloseTo(gap, 1);
    end = next;
  }
});
