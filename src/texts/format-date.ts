import type { Moment } from "../base/calendar";
import { language } from "./language";

/** A date in the player's language, with the months and the digits that the rest of the game has in all languages. */
export const formatDate = (moment: Moment, options: Intl.DateTimeFormatOptions): string =>
  new Intl.DateTimeFormat(language.tag, { calendar: "gregory", numberingSystem: "latn", ...options }).format(
    moment,
  );
