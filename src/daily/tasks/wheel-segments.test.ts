/*
 * Checks the luck wheel by its rules: the table feeds fixed random numbers through `drawSegment`
 * and hands the found index to `turnTo`, and the second test counts a whole series of draws and
 * chains two turns.
 */
import { expect, test } from "vitest";
import { isTaskBigReward } from "../../economy/level-reward";
import { drawSegment, segments, turnTo } from "./wheel-segments";

test.each([
  { random: 0.55, onlyBig: false, prize: { rotate: 1 }, end: 15.708 },
  { random: 0.55, onlyBig: true, prize: { coin: 100 }, end: 14.923 },
  { random: 0, onlyBig: false, prize: { refresh: 1 }, end: 18.85 },
  { random: 0.99999, onlyBig: false, prize: { coin: 200 }, end: 13.352 },
  { random: 1 - Number.EPSILON / 2, onlyBig: true, prize: { coin: 200 }, end: 13.352 },
])("$random draws $prize", ({ random, onlyBig, prize, end }) => {
  // With 0.55 and all weights, 0.55 * 1290 = 709.5 falls into the fifth segment, so the wheel
  // stops at 6π - 4π/4 = 5π, about 15.708. With only the big prizes, 0.55 * 230 = 126.5 falls into
  // the third of those.
  const index = drawSegment(random, onlyBig);
  expect(segments[index]?.reward).toMatchObject(prize);
  expect(turnTo(index, 0)).toEqual({ start: 0, end: expect.closeTo(end, 3) });
});

test("prizes are drawn in proportion to their weights, and a turn starts where the last one ended", () => {
  // One draw lands in the middle of each unit of weight, so the counts have to equal the weights
  // exactly, and no draw sits on a border where rounding could decide.
  const draws = Array.from({ length: 1290 }, (_, index) => drawSegment((index + 0.5) / 1290, false));
  const counts = segments.map((_, index) => draws.filter((drawn) => drawn === index).length);
  expect(counts).toEqual([250, 60, 290, 60, 240, 60, 280, 50]);
  expect(segments.filter(({ reward }) => isTaskBigReward(reward))).toHaveLength(4);

  const first = turnTo(2, 0);
  expect(first.end).toBeCloseTo(5.5 * Math.PI);
  // The first turn ended at 5.5π, which is the same position as 1.5π.
  const next = turnTo(5, first.end);
  expect([next.start, next.end].map((angle) => angle / Math.PI)).toEqual([
    expect.closeTo(1.5),
    expect.closeTo(4.75),
  ]);
});
