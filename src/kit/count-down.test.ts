/*
 * Winds a manual clock and collects ticks and the end call in one list, so that their order is
 * checked too; `splice(0)` empties it between countdowns.
 */
import { expect, test } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { countDown } from "./count-down";

test("counts whole seconds, and is over when less than one is left", () => {
  const clock = new ManualClock(10_000);
  const told: (number | string)[] = [];
  const start = (target: number) =>
    countDown(
      clock,
      target,
      (left) => told.push(left),
      () => told.push("over"),
    );

  start(12_900);
  clock.wind(5000);
  expect(told.splice(0)).toEqual([2900, 1900, 900, "over"]);

  // The clock now stands at 15,000, so 900 is left at once.
  start(15_900);
  expect(told.splice(0)).toEqual([900, "over"]);

  const stop = start(60_000);
  stop();
  clock.wind(60_000);
  expect(told).toEqual([45_000]);
});
