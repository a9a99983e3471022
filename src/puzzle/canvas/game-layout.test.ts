import { expect, test } from "vitest";
import { measureLayout } from "./game-layout";

const surroundings = { insets: { top: 24, bottom: 56 }, bannerHeight: 53, hasPropRow: true };

test("a tall phone shares out the room that is left, a short one makes the cells smaller", () => {
  const tall = measureLayout({ width: 390, height: 844 }, surroundings);
  expect(tall.cellWidth).toBe(35);
  expect(tall.boardRect.width).toBe(361);
  expect(tall.boardRect.left).toBeCloseTo(14.5, 3);
  expect(tall.boardRect.top).toBeCloseTo(156.737, 3);
  expect(tall.propRow?.top).toBeCloseTo(563.475 - 20, 3);
  expect(tall.propRow?.height).toBe(40);
  expect(tall.trayCenter.y).toBeCloseTo(646.841, 3);
  expect(tall.trayHeight).toBe(91);

  const short = measureLayout({ width: 360, height: 640 }, surroundings);
  expect(short.cellWidth).toBeCloseTo(26.667, 3);
  expect(short.boardRect.width).toBeCloseTo(277.667, 3);
  expect(short.boardRect.top).toBeCloseTo(121.387, 3);
});
