import { language } from "./language";

/** A date in the player's language, with the months and the digits that the rest of the game has in all languages. */
export const formatDate = (date: Date | number, options: Intl.DateTimeFormatOptions): string =>
  new Intl.DateTimeFormat(language.tag, { calendar: "gregory", numberingSystem: "latn", ...options }).format(
    date,
  );
