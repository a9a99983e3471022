import type { Moment } from "../../base/calendar";

/** The month's days in weeks that begin on Sunday, with `undefined` for the places before the first day. */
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

/** The same day in another month, or its last day if that is shorter, but no day after today. */
export function dayIn(month: Date, day: Moment, today: number): number {
  const lastDay = new Date(month.getFullYear(), month.getMonth() + 1, 0).getDate();
  const date = Math.min(new Date(day).getDate(), lastDay);
  return Math.min(Number(new Date(month.getFullYear(), month.getMonth(), date)), today);
}

/** The first day of the month that is this many months later. */
export function monthsAway(month: Moment, count: number): Date {
  const date = new Date(month);
  return new Date(date.getFullYear(), date.getMonth() + count, 1);
}
