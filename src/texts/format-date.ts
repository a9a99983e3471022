import type { Moment } from "../base/calendar";
import { remembered } from "../base/remembered";
import { language } from "./language";

type DateOptions = Pick<Intl.DateTimeFormatOptions, "dateStyle" | "year" | "month" | "weekday">;

/** A date in the player's language, with the months and the digits that the rest of the game has in all languages. */
export const formatDate = (moment: Moment, options: DateOptions): string =>
  knowsNames(language.tag) ? format(language.tag, moment, options) : inDigits(moment, options);

const format = (tag: string, moment: Moment, options: DateOptions): string =>
  new Intl.DateTimeFormat(tag, { calendar: "gregory", numberingSystem: "latn", ...options }).format(moment);

/** Chrome has no months for some languages: it writes English ones, or "M12". */
const knowsNames = remembered(
  (tag) =>
    Intl.DateTimeFormat.supportedLocalesOf(tag).length > 0 &&
    !format(tag, new Date(2026, 11), { month: "long" }).includes("M12"),
);

/** 2026-12-31, as Swedes write it and everybody reads it. Weekdays have no digits. */
function inDigits(moment: Moment, { dateStyle, year, month, weekday }: DateOptions): string {
  if (weekday) return "";
  return format("sv", moment, dateStyle ? { dateStyle: "short" } : { year, month: month && "2-digit" });
}
