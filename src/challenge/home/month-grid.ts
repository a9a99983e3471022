import type { Moment } from "../../base/calendar";

/** The month's days in weeks that begin on Sunday; nothing before the first and after the last. */
export function monthGrid(month: Moment): readonly (Date | undefined)[] {
  const date = new Date(month);
  const [year, index] = [date.getFullYear(), date.getMonth()];
  const before = new Date(year, index, 1).getDay();
  const days = new Date(year, index + 1, 0).getDate();
  return [
    ...new Array<undefined>(before).fill(undefined),
    ...Array.from({ length: days }, (_, day) => new Date(year, index, day + 1)),
  ];
}

/** The same day of another month, or its last one, but none after today. */
export function dayIn(month: Date, day: Moment, today: number): number {
  const lastDay = new Date(month.getFullYear(), month.getMonth() + 1, 0).getDate();
  const date = Math.min(new Date(day).getDate(), lastDay);
  return Math.min(Number(new Date(month.getFullYear(), month.getMonth(), date)), today);
}

/** The first day of a month so many months away. */
export function monthsAway(month: Moment, count: number): Date {
  const date = new Date(month);
  return new Date(date.getFullYear(), date.getMonth() + count, 1);
}
