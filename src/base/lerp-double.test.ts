import { expect, test } from "vitest";
import { lerpDouble } from "./lerp-double";

test("the line runs from point to point, and is 0 beside them", () => {
  const heights = [-1, 0, 0.5, 1, 3, 5, 6].map((x) => lerpDouble([0, 1, 5], [10, 20, 0], x));
  expect(heights).toEqual([0, 10, 15, 20, 10, 0, 0]);
  expect(lerpDouble([1], [10], 1)).toBe(0);
});
