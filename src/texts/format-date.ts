import type { Moment } from "../base/calendar";
import { memoized } from "../base/memoized";
import { language } from "./language";

type DateOptions = Pick<Intl.DateTimeFormatOptions, "dateStyle" | "year" | "month" | "weekday">;

/** A date in the player's language, in the Gregorian calendar and with the digits of the rest of the game. */
export const formatDate = (moment: Moment, options: DateOptions): string =>
  knowsNames(language.tag) ? format(language.tag, moment, options) : inDigits(moment, options);

const format = (tag: string, moment: Moment, options: DateOptions): string =>
  new Intl.DateTimeFormat(tag, { calendar: "gregory", numberingSystem: "latn", ...options }).format(moment);

/** Chrome has no month names for some languages: it writes English ones, or "M12". */
const knowsNames = memoized(
  (tag) =>
    Intl.DateTimeFormat.supportedLocalesOf(tag).length > 0 &&
    !format(tag, new Date(2026, 11), { month: "long" }).includes("M12"),
);

/** As in 2026-12-31, the Swedish format, which everybody can read. Weekdays can't be written in digits. */
function inDigits(moment: Moment, { dateStyle, year, month, weekday }: DateOptions): string {
  if (weekday) return "";
  return format("sv", moment, dateStyle ? { dateStyle: "short" } : { year, month: month && "2-digit" });
}
