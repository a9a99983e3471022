import { expect, test } from "vitest";
import { cubicBezier, ease, easeIn, easeOut, easeOutBack, easeOutQuad, elasticOut, linear } from "./easing";

test("every curve starts at 0 and ends at 1 exactly", () => {
  const curves = [linear, ease, easeIn, easeOut, easeOutBack, easeOutQuad];
  for (const curve of [...curves, elasticOut(0.4), elasticOut(1)]) {
    expect([curve(0), curve(1)]).toEqual([0, 1]);
  }
});

test("a curve matches the Bézier formula for its control points", () => {
  const curves = [
    [0.42, 0, 1, 1],
    [0.175, 0.885, 0.32, 1.275],
    [0, 1, 0, 1],
    [0.9, 0, 0.1, 1],
  ] as const;
  for (const [x1, y1, x2, y2] of curves) {
    const curve = cubicBezier(x1, y1, x2, y2);
    for (let at = 0; at <= 1; at += 1 / 64) {
      const point = (first: number, second: number) =>
        3 * (1 - at) ** 2 * at * first + 3 * (1 - at) * at ** 2 * second + at ** 3;
      expect(curve(point(x1, x2))).toBeCloseTo(point(y1, y2), 3);
    }
  }
});

test("an elastic curve overshoots according to its period", () => {
  expect(elasticOut(0.4)(0.2)).toBeCloseTo(1.25);
  expect(elasticOut(1)(0.25)).toBe(1);
  expect(elasticOut(1)(0.37)).toBeCloseTo(1.053, 3);
});
