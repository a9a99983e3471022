import { beforeEach, expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { TimerUtil } from "./timer-util";

let clock: ManualClock;
let timers: TimerUtil;
let fired: string[];
const reportError = vi.fn();

const start = (name: string, milliseconds: number) =>
  timers.delayed(milliseconds, () => fired.push(`${name} at ${clock.now()}`));

beforeEach(() => {
  clock = new ManualClock();
  timers = new TimerUtil(clock, reportError);
  fired = [];
});

test("a timer keeps its deadline in the background, and fires on return if that has passed", () => {
  start("short", 1000);
  start("long", 3000);
  timers.onPause();
  start("started in the background", 500);
  clock.wind(2000);
  expect(fired).toEqual([]);

  timers.onResume();
  timers.onResume();
  clock.wind(5000);
  expect(fired).toEqual(["short at 2000", "started in the background at 2000", "long at 3000"]);
});

test("setting the clock back in the background makes no timer longer", () => {
  start("short", 1000);
  timers.onPause();
  clock.wind(-3_600_000);
  timers.onResume();
  clock.wind(1000);
  expect(fired).toEqual(["short at -3599000"]);
});

test("a timer that is nearly due fires at once", () => {
  start("now", 49);
  expect(fired).toEqual(["now at 0"]);

  start("soon", 100);
  timers.onPause();
  clock.wind(149);
  timers.onResume();
  expect(fired).toEqual(["now at 0", "soon at 149"]);
});

test("a callback that throws is reported, and the other timers still fire", () => {
  const error = new Error("broken");
  timers.onPause();
  timers.delayed(10, () => {
    throw error;
  });
  start("next", 20);
  timers.onResume();
  expect(reportError).toHaveBeenCalledWith(error, expect.any(String));
  expect(fired).toEqual(["next at 0"]);
});

test("a callback that sends the app back to the background stops the timers after it", () => {
  timers.onPause();
  timers.delayed(0, () => timers.onPause());
  start("later", 0);
  timers.onResume();
  expect(fired).toEqual([]);
  timers.onResume();
  expect(fired).toEqual(["later at 0"]);
});
