/*
 * Checks the pure functions that compare a score with the bests of the week, the month and all
 * time, and that drop bests whose period is over.
 */
import { expect, test } from "vitest";
import { checkHistory, getBeatenBest, getShowedHistory, updateByScore } from "./endless-history";

const bests = (week: number, month: number, highest: number, startTime = "2026-05-13") => ({
  week: { startTime, score: week },
  month: { startTime, score: month },
  highest: { startTime, score: highest },
});
const scores = (history: ReturnType<typeof bests>) =>
  [history.week, history.month, history.highest].map(({ score }) => score);

// A best of 0 means none and is skipped, as at 12 with 0, 0 and 30. Three equal bests count as the
// highest alone.
test.each([
  [800, [1200, 3000, 5000], "week", undefined],
  [1500, [1200, 3000, 5000], "month", "weekly"],
  [3000, [1200, 3000, 5000], "month", "weekly"],
  [3001, [1200, 3000, 5000], "highest", "monthly"],
  [6000, [1200, 3000, 5000], undefined, "total"],
  [12, [0, 0, 30], "highest", undefined],
  [5, [10, 10, 30], "week", undefined],
  [500, [2000, 2000, 2000], "highest", undefined],
  [2001, [2000, 2000, 2000], undefined, "total"],
  [0, [0, 0, 0], undefined, undefined],
] as const)(
  "at %i with bests of %j the next one is %s, and %s has been passed",
  (score, [week, month, highest], next, beaten) => {
    const history = bests(week, month, highest);
    expect([getShowedHistory(history, score), getBeatenBest(history, score)]).toEqual([next, beaten]);
  },
);

// The bests date from Wednesday, 13 May 2026. Weeks start on Monday, so Sunday the 17th keeps the
// week's best and the 18th drops it. The same month of another year doesn't count.
test.each([
  ["the same Sunday", "2026-05-17", [10, 20, 30]],
  ["Monday", "2026-05-18", [0, 20, 30]],
  ["the next month", "2026-06-13", [0, 0, 30]],
  ["the next year", "2027-05-13", [0, 0, 30]],
])("%s sees %s", (_, day, expected) => {
  expect(scores(checkHistory(bests(10, 20, 30), new Date(`${day}T08:00`)))).toEqual(expected);
});

test("a game only beats lower bests, and ignores those of past weeks", () => {
  const history = bests(10, 20, 30);
  expect(scores(updateByScore(history, 20, new Date("2026-05-14T08:00")))).toEqual([20, 20, 30]);
  // The week's 10 has expired by the 18th, so even a 5 becomes the new best of the week.
  expect(updateByScore(history, 5, new Date("2026-05-18T08:00"))).toEqual({
    ...history,
    week: { startTime: "2026-05-18", score: 5 },
  });
});
