/*
 * Checks the length of a run and the pause that ends it, on a clock wound by hand, so no real time
 * passes.
 */
import { expect, test } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { TapRun } from "./tap-run";

test("the eleventh quick tap in a row counts, and each one after it until a pause", () => {
  const clock = new ManualClock();
  const run = new TapRun(clock);
  const tapAfter = (pause: number) => {
    clock.wind(pause);
    return run.tap();
  };
  // The first tap counts as 0, so ten taps reach 9, which isn't above the threshold of 9.
  expect(Array.from({ length: 10 }, () => tapAfter(500))).not.toContain(true);
  expect(tapAfter(799)).toBe(true);
  expect(tapAfter(799)).toBe(true);
  // A pause of exactly 800 already starts a new run, and the tap after it only brings the count to
  // 1.
  expect(tapAfter(800)).toBe(false);
  expect(tapAfter(1)).toBe(false);
});
