/*
 * Checks where measureCasualLayout puts the parts of a level, for several row counts and screen
 * sizes. The first tests have a row of props and enough height, so cells are rounded to whole
 * pixels and the gaps take the rest. The short phone forces the smallest gap and fractional cells,
 * and the last test takes the path without props, where the board's size no longer depends on the
 * rows.
 */
import { expect, test } from "vitest";
import { centreOf } from "../../canvas/geometry";
import { measureCasualLayout } from "./casual-layout";

const surroundings = { insets: { top: 24, bottom: 109 }, hasPropRow: true };

test("a tall phone distributes the remaining space", () => {
  const { cellWidth, boardRect, propRow, tray } = measureCasualLayout(
    10,
    { width: 400, height: 900 },
    surroundings,
  );
  // 92% of 400 is 368; less 11 lines and divided by 10 that is 35.7, rounded to 36.
  expect(cellWidth).toBe(36);
  expect(boardRect).toMatchObject({ left: 14.5, width: 371, height: 371 });
  // The gap is (900 − 159 − 368 − 7.1 × 36) / 3.2 = 36.6875, which puts the board's middle at
  // 305.33125 and its top 185.5 higher.
  expect(boardRect.top).toBeCloseTo(119.83125, 9);
  expect(propRow?.height).toBe(54);
  expect(tray.height).toBe(162);
  expect(centreOf(tray).y).toBeCloseTo(693.2, 4);
});

// 5 rows keep the cells of 10, so the side is 5 × 37 + 1 = 186. With 20 rows, (368 − 21) / 20 =
// 17.35 gives 17, and 20 × 18 + 1 = 361.
test.each([
  { rows: 5, width: 400, cellWidth: 36, side: 186 },
  { rows: 20, width: 400, cellWidth: 17, side: 361 },
])("a board of $rows rows", ({ rows, width, cellWidth, side }) => {
  const layout = measureCasualLayout(rows, { width, height: 900 }, surroundings);
  expect(layout.cellWidth).toBe(cellWidth);
  expect(layout.boardRect.width).toBe(side);
});

test.each([10, 16, 20])("on a short phone %i rows still leave room for all", (rows) => {
  const size = { width: 360, height: 640 };
  const { cellWidth, barRect, boardRect, propRow, tray } = measureCasualLayout(rows, size, {
    ...surroundings,
    insets: { top: 0, bottom: 53 },
  });
  // A fraction shows that the smallest gap was used: for 10 rows a cell of 32 would leave a gap of
  // 0.81, so the width becomes 511.6 / 17.1, about 29.9.
  expect(cellWidth % 1).not.toBe(0);
  // The last entry is the area kept free at the bottom. If the row of props were missing, the tray
  // would be compared with itself and fail.
  const parts = [barRect, boardRect, propRow ?? tray, tray, { top: size.height - 53, height: 53 }];
  for (const [at, { top, height }] of parts.slice(0, -1).entries()) {
    expect(top + height).toBeLessThanOrEqual(parts[at + 1]?.top ?? 0);
  }
});

test.each([
  { rows: 5, width: 390, height: 844, side: 361 },
  { rows: 10, width: 390, height: 844, side: 361 },
  { rows: 5, width: 360, height: 640, side: 331 },
  { rows: 5, width: 390, height: 450, side: 249 },
])("without a row of props, $rows rows are as wide as the screen allows: $width × $height", (level) => {
  const { rows, width, height, side } = level;
  const bare = { insets: { top: 0, bottom: 0 }, hasPropRow: false };
  const { cellWidth, barRect, boardRect, tray } = measureCasualLayout(rows, { width, height }, bare);
  expect(boardRect.width).toBeCloseTo(side, 0);
  // The cells and their lines must add up to the board again: a side of 361 with 5 rows means
  // cells of 71, and 5 × 72 + 1 = 361.
  expect(rows * (cellWidth + 1) + 1).toBeCloseTo(boardRect.width);
  expect(barRect.top + barRect.height).toBeLessThan(boardRect.top);
  expect(boardRect.top + boardRect.height).toBeLessThan(tray.top);
  expect(tray.top + tray.height).toBeLessThan(height);
});
