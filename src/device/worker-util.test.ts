/*
 * Checks that the reminders fall on 20:00 and 22:00 local time of the following day, even across a
 * new year or a clock change.
 */
import { afterEach, expect, test, vi } from "vitest";
import { reminderTimes } from "./worker-util";

afterEach(() => vi.unstubAllEnvs());

test("reminders are sent on the evening of the next calendar day", () => {
  vi.stubEnv("TZ", "Europe/Berlin");
  // Months count from 0. Adding 24 hours to 0:10 on 25 October would only reach 23:10 of the same
  // day.
  const cases: [now: Date, evening: [number, number, number]][] = [
    [new Date(2026, 4, 9, 0, 1), [2026, 4, 10]],
    [new Date(2026, 11, 31, 23, 59), [2027, 0, 1]],
    // 25 October 2026 has 25 hours, 29 March has 23.
    [new Date(2026, 9, 25, 0, 10), [2026, 9, 26]],
    [new Date(2026, 2, 28, 23, 30), [2026, 2, 29]],
  ];
  for (const [now, evening] of cases) {
    expect(reminderTimes(now, false)).toEqual({
      at20: new Date(...evening, 20),
      at22: new Date(...evening, 22),
    });
  }
});
