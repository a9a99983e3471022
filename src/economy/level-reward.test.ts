/*
 * Checks the defaults of a stored bundle, the effect of a video, and which bundles count as big
 * prizes.
 */
import { parse } from "valibot";
import { expect, test } from "vitest";
import { isTaskBigReward, levelRewardSchema, multiplied } from "./level-reward";

test("a stored bundle gets its defaults, and must have whole numbers", () => {
  const nothing = { coin: 0, refresh: 0, rotate: 0, hint: 0, multiple: 3 };
  expect(parse(levelRewardSchema, {})).toEqual(nothing);
  // A null is treated like a missing value and gets the default.
  expect(parse(levelRewardSchema, { coin: 20, hint: null })).toEqual({ ...nothing, coin: 20 });
  expect(() => parse(levelRewardSchema, { coin: 1.5 })).toThrow();
});

test("a video multiplies everything, and the next factor is 3", () => {
  // The factor itself isn't multiplied: 2 is applied to each amount, then replaced by 3.
  const reward = { coin: 10, refresh: 1, rotate: 2, hint: 0, multiple: 2 };
  expect(multiplied(reward)).toEqual({ coin: 20, refresh: 2, rotate: 4, hint: 0, multiple: 3 });
});

// A bundle has to equal a big prize exactly. An extra refresh or another factor rules out 100
// coins, and 2 refreshes fall short of 3.
test.each([
  [{ coin: 100, refresh: 0, multiple: 1 }, true],
  [{ coin: 100, refresh: 0, multiple: 2 }, false],
  [{ coin: 100, refresh: 1, multiple: 1 }, false],
  [{ coin: 0, refresh: 3, multiple: 1 }, true],
  [{ coin: 0, refresh: 2, multiple: 1 }, false],
])("%o is a big prize of the wheel: %s", (amounts, isBig) => {
  expect(isTaskBigReward({ rotate: 0, hint: 0, ...amounts })).toBe(isBig);
});
