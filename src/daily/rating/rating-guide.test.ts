/*
 * Plays weeks of startRatingGuide with a clock wound by hand and preferences in memory. Each test
 * calls installed once, and the calls to its after function build on each other: what one call
 * stores decides whether the next one asks.
 */
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../../tests/support/manual-clock";
import { MemoryTexts } from "../../../tests/support/memory-texts";
import { preferencesOn } from "../../../tests/support/preferences-on";
import { day } from "../../base/clock";
import { startRatingGuide } from "./rating-guide";

function installed() {
  // Starting at day 100 matters: a missing time of the last question counts as 0, which is then
  // well over a week ago.
  const clock = new ManualClock(100 * day);
  const answers: (number | undefined)[] = [];
  const services = {
    preferences: preferencesOn(new MemoryTexts({ firstInstallTime: `${100 * day}` }), clock),
    analytics: { logEvent: vi.fn(), logEventEx: vi.fn() },
    clock,
    askForStars: vi.fn(async () => answers.shift()),
    thank: vi.fn(async () => {}),
    rateApp: vi.fn(async () => {}),
    reportError: vi.fn(),
  };
  /** Returns whether the player is asked after this many more milliseconds. */
  const after = (milliseconds: number, stars?: number) => {
    clock.wind(milliseconds);
    // Overwrites the first answer instead of adding one, so that an answer left over from a call
    // that didn't ask is not used later.
    answers[0] = stars;
    return startRatingGuide(services);
  };
  return { ...services, after };
}

test("players are asked after a day, again after a week, and never again after giving five stars", async () => {
  const { after, rateApp } = installed();
  // Both limits are tested to the millisecond: one short of a day isn't due, exactly a day is.
  expect([await after(day - 1), await after(1, 3)]).toEqual([false, true]);
  expect([await after(7 * day - 1), await after(1, 5)]).toEqual([false, true]);
  expect(rateApp).toHaveBeenCalledOnce();
  expect(await after(100 * day)).toBe(false);
});

test("if the store can't be reached, the player is asked again after a week", async () => {
  const { after, rateApp, reportError } = installed();
  rateApp.mockRejectedValueOnce(new Error("no store"));
  // The failed first try doesn't store isRatingDone, so the second call asks again; that one
  // succeeds, and the third returns false.
  expect([await after(day, 5), await after(7 * day, 5), await after(7 * day, 5)]).toEqual([
    true,
    true,
    false,
  ]);
  expect(reportError).toHaveBeenCalledOnce();
});
