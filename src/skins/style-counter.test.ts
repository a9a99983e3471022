/*
 * Checks the rotation through block styles, also when the skin changes under a running counter.
 */
import { expect, test } from "vitest";
import { styleCounter } from "./style-counter";
import { colorful } from "./themes/colorful";
import { dark } from "./themes/dark";

test("the block styles of a skin are used in turn, from a random start", () => {
  let skin = colorful;
  const next = styleCounter(
    () => skin,
    () => 0.6,
  );
  // Colorful has six styles, so 5 wraps to 0.
  expect(Array.from({ length: 7 }, next)).toEqual([4, 5, 0, 1, 2, 3, 4]);
  skin = dark;
  expect([next(), next()]).toEqual([0, 0]);
});
