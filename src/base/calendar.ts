import { day, hour, minute } from "./clock";

/** A point in time: a date, or milliseconds since the epoch as a clock gives them. */
export type Moment = Date | number;

const daysSinceMonday = (date: Date): number => (date.getDay() + 6) % 7;

/** Calendar calculations in the device's time zone. */
export class DateUtil {
  /** Consecutive calendar days have consecutive numbers, also when a day has 23 or 25 hours. */
  static dayNumber(moment: Moment): number {
    const date = new Date(moment);
    return Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / day;
  }

  static isSameDay(a: Moment, b: Moment): boolean {
    return DateUtil.dayNumber(a) === DateUtil.dayNumber(b);
  }

  static isToday(moment: Moment, now: Moment): boolean {
    return DateUtil.isSameDay(moment, now);
  }

  static isYesterday(moment: Moment, now: Moment): boolean {
    return DateUtil.dayNumber(moment) === DateUtil.dayNumber(now) - 1;
  }

  /** When the next day begins. */
  static nextMidnight(moment: Moment): number {
    const date = new Date(moment);
    return new Date(date.getFullYear(), date.getMonth(), date.getDate() + 1).getTime();
  }

  static isSameMonth(moment: Moment, now: Moment): boolean {
    return DateTimeUtils.yyyyMMDateFormat(moment) === DateTimeUtils.yyyyMMDateFormat(now);
  }

  /** A week that continues into the next month ends with its month. */
  static isSameWeek(moment: Moment, now: Moment): boolean {
    return DateUtil.isSameMonth(moment, now) && DateUtil.weekOfYear(moment) === DateUtil.weekOfYear(now);
  }

  /** The number of the ISO week, 1 to 53: a week belongs to the year of its Thursday. */
  static weekOfYear(moment: Moment): number {
    const thursday = DateUtil.dayNumber(moment) - daysSinceMonday(new Date(moment)) + 3;
    const newYear = Date.UTC(new Date(thursday * day).getUTCFullYear(), 0, 1) / day;
    return Math.floor((thursday - newYear) / 7) + 1;
  }

  /** The calendar year and the number of the ISO week, as in "2026-52". */
  static getYearAndWeek(moment: Moment): string {
    return `${new Date(moment).getFullYear()}-${DateUtil.weekOfYear(moment)}`;
  }

  /** The next Monday after this day, at the same time of day. */
  static nextMonday(moment: Moment): Date {
    const date = new Date(moment);
    date.setDate(date.getDate() + 7 - daysSinceMonday(date));
    return date;
  }
}

const twoDigits = (value: number): string => String(value).padStart(2, "0");

/** Leaves out units whose count is below 1. */
const wholeUnits = (...counts: [count: number, unit: string][]): string =>
  counts
    .filter(([count]) => count >= 1)
    .map(([count, unit]) => `${Math.floor(count)}${unit}`)
    .join(" ");

/** Formats dates and durations, the same in every language. */
export class DateTimeUtils {
  static yyyyMMDateFormat(moment: Moment): string {
    const date = new Date(moment);
    return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}`;
  }

  static yyyyMMddDateFormat(moment: Moment): string {
    return `${DateTimeUtils.yyyyMMDateFormat(moment)}-${twoDigits(new Date(moment).getDate())}`;
  }

  /** As in "2026-12-26 09:05:03". */
  static standardDateFormat(moment: Moment): string {
    const date = new Date(moment);
    const time = [date.getHours(), date.getMinutes(), date.getSeconds()].map(twoDigits).join(":");
    return `${DateTimeUtils.yyyyMMddDateFormat(date)} ${time}`;
  }

  /** The date as one number, 20261226. */
  static yyyyMMddNum(now: Moment): number {
    const date = new Date(now);
    return date.getFullYear() * 10_000 + (date.getMonth() + 1) * 100 + date.getDate();
  }

  static yyyyMMddUtcNum(now: Moment): number {
    const date = new Date(now);
    return date.getUTCFullYear() * 10_000 + (date.getUTCMonth() + 1) * 100 + date.getUTCDate();
  }

  /** "01:05" below an hour, "01:02:05" from an hour on. */
  static formatDuration(milliseconds: number): string {
    if (milliseconds < 0) return "00:00:00";
    const parts = [Math.floor((milliseconds % hour) / minute), Math.floor((milliseconds % minute) / 1000)];
    if (milliseconds >= hour) parts.unshift(Math.floor(milliseconds / hour));
    return parts.map(twoDigits).join(":");
  }

  /** Hours and minutes without the whole days, as in "1h 5min". */
  static formatHM(milliseconds: number): string {
    const left = milliseconds % day;
    return wholeUnits([left / hour, "h"], [(left % hour) / minute, "min"]);
  }

  /** As in "2d 3h". */
  static formatDH(milliseconds: number): string {
    return wholeUnits([milliseconds / day, "d"], [(milliseconds % day) / hour, "h"]);
  }
}
