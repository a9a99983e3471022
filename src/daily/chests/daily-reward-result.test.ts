/*
 * Checks the chests' pure state functions, with fixed numbers in place of chance, and how stored
 * chests are read back.
 */
import { parse } from "valibot";
import { expect, test } from "vitest";
import {
  claimReward,
  closedChests,
  dailyRewardContent,
  getNotOpenRewardIndex,
  openReward,
} from "./daily-reward-result";

// Fractions are cut before doubling: at 0.999 the second chest has 20 + 19.98, cut to 39, which
// gives 78 and not 79.
test.each([
  [0, [10, 40, 60]],
  [0.5, [20, 60, 80]],
  [0.999, [29, 78, 98]],
])("with the random number %d the chests hold %j coins", (random, coins) => {
  expect(
    coins.map((_, index) => claimReward(closedChests, index, () => random).rewards[index]?.coin),
  ).toEqual(coins);
});

test("a chest is pending once it is drawn, until it is opened", () => {
  const drawn = claimReward(closedChests, 1, () => 0);
  expect([closedChests, drawn, openReward(drawn, 1)].map(getNotOpenRewardIndex)).toEqual([-1, 1, -1]);
});

test("a drawn chest doesn't pay twice if it isn't known whether it was opened", () => {
  const opened = openReward(
    claimReward(closedChests, 0, () => 0),
    0,
  );
  // Whether the single entries or the whole list is null, only the first chest has a reward and so
  // counts as opened.
  for (const isOpenedList of [[null, null, null], null]) {
    expect(parse(dailyRewardContent.schema, { ...opened, isOpenedList })).toEqual(opened);
  }
});
