/*
 * Winds a manual clock to check the countdown without waiting: when it runs, when it stands still
 * and how often it reports its end.
 */
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../../tests/support/manual-clock";
import { ReviveCountdown } from "./revive-countdown";

test("the countdown ends once, and doesn't run while it is paused", () => {
  const clock = new ManualClock();
  const onEnd = vi.fn();
  const countdown = new ReviveCountdown(clock, onEnd);
  countdown.resumeTimer();
  // A second call must not start a second timer, or the time would run twice as fast.
  countdown.resumeTimer();
  clock.wind(1000);
  expect([countdown.leftSecond, countdown.share]).toEqual([4, 0.8]);

  countdown.pauseTimer();
  clock.wind(60_000);
  expect(countdown.leftMilliseconds).toBe(4000);
  countdown.resumeTimer();
  // Leaves 20 of the 4000 milliseconds, which still round up to one second.
  clock.wind(3980);
  expect([countdown.leftSecond, onEnd.mock.calls.length]).toEqual([1, 0]);
  clock.wind(60_000);
  // At zero, resuming does nothing, so the end isn't reported twice.
  countdown.resumeTimer();
  clock.wind(60_000);
  expect([countdown.leftSecond, onEnd.mock.calls.length]).toEqual([0, 1]);
});

test("after starting the video, the player can't decline the revive any more", () => {
  const onEnd = vi.fn();
  const countdown = new ReviveCountdown(new ManualClock(), onEnd);
  countdown.resumeTimer();
  countdown.pauseTimer();
  // Declining only works while a timer is pending, and pausing has just cancelled it.
  countdown.giveUp();
  expect(onEnd).not.toHaveBeenCalled();
  countdown.resumeTimer();
  countdown.giveUp();
  expect(onEnd).toHaveBeenCalledOnce();
});
