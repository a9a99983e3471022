import { afterEach, expect, test, vi } from "vitest";
import { DateTimeUtils, DateUtil } from "./calendar";

afterEach(() => vi.unstubAllEnvs());

test("days follow the calendar across daylight-saving changes and year ends", () => {
  vi.stubEnv("TZ", "Europe/Berlin");
  // On 29 March 2026 the clocks go from 2 to 3, on 25 October from 3 to 2.
  const cases: [day: Date, next: Date][] = [
    [new Date(2026, 2, 28, 0, 10), new Date(2026, 2, 29, 23, 50)],
    [new Date(2026, 2, 29, 0, 10), new Date(2026, 2, 30, 0, 5)],
    [new Date(2026, 9, 25, 0, 10), new Date(2026, 9, 26, 23, 50)],
    [new Date(2026, 9, 25, 23, 50), new Date(2026, 9, 26, 0, 5)],
    [new Date(2026, 11, 31, 23, 59), new Date(2027, 0, 1, 0, 0)],
    [new Date(2028, 1, 28), new Date(2028, 1, 29)],
  ];
  for (const [day, next] of cases) {
    expect(DateUtil.isYesterday(day, next)).toBe(true);
    expect(DateUtil.isToday(day, next)).toBe(false);
    expect(DateUtil.isYesterday(day, day)).toBe(false);
  }
  const midnight = new Date(2026, 9, 25).getTime();
  expect(DateUtil.isSameDay(midnight, midnight + 24.5 * 3_600_000)).toBe(true);
});

test("the next Monday is at the same time of day, across daylight-saving changes", () => {
  vi.stubEnv("TZ", "Europe/Berlin");
  expect(DateUtil.nextMonday(new Date(2026, 2, 28, 0, 30))).toEqual(new Date(2026, 2, 30, 0, 30));
  expect(DateUtil.nextMonday(new Date(2026, 9, 25, 0, 30))).toEqual(new Date(2026, 9, 26, 0, 30));
  expect(DateUtil.nextMonday(new Date(2026, 11, 28, 8))).toEqual(new Date(2027, 0, 4, 8));
});

test("weeks have their ISO numbers, and are cut at the end of a month or year", () => {
  const weeks = {
    "2024-12-30": "2024-1",
    "2021-01-03": "2021-53",
    "2026-12-26": "2026-52",
    "2026-01-01": "2026-1",
  };
  for (const [date, week] of Object.entries(weeks)) {
    expect(DateUtil.getYearAndWeek(new Date(`${date}T12:00`))).toBe(week);
  }
  const newYearsEve = new Date(2026, 11, 31);
  expect(DateUtil.isSameWeek(new Date(2026, 11, 28), newYearsEve)).toBe(true);
  expect(DateUtil.isSameWeek(new Date(2026, 11, 27), newYearsEve)).toBe(false);
  expect(DateUtil.isSameWeek(new Date(2027, 0, 1), newYearsEve)).toBe(false);
});

test("dates and durations are formatted the same in every language", () => {
  vi.stubEnv("TZ", "Pacific/Auckland");
  const date = new Date(2026, 0, 2, 9, 5, 3);
  expect(DateTimeUtils.standardDateFormat(date)).toBe("2026-01-02 09:05:03");
  expect(DateTimeUtils.yyyyMMddNum(date)).toBe(20260102);
  expect(DateTimeUtils.yyyyMMddUtcNum(date)).toBe(20260101);

  const seconds = [-1, 65, 3725, 36_000, 442_800];
  const clocks = ["00:00:00", "01:05", "01:02:05", "10:00:00", "123:00:00"];
  expect(seconds.map((count) => DateTimeUtils.formatDuration(count * 1000))).toEqual(clocks);

  const left = [0, 59_999, 3_600_000, 3_900_000, 86_400_000, 90_000_000];
  expect(left.map(DateTimeUtils.formatHM)).toEqual(["", "", "1h", "1h 5min", "", "1h"]);
  expect(left.map(DateTimeUtils.formatDH)).toEqual(["", "", "1h", "1h", "1d", "1d 1h"]);
});
