import { memoized } from "../base/memoized";
import { language } from "../texts/language";

/** Cached, because coins are formatted in the middle of a game, when there is no time for creating it. */
const short = memoized((tag) => new Intl.NumberFormat(tag, { notation: "compact", numberingSystem: "latn" }));
const grouped = new Intl.NumberFormat("en-US", { maximumFractionDigits: 0 });
const oneDecimal = new Intl.NumberFormat("en-US", {
  minimumFractionDigits: 1,
  maximumFractionDigits: 1,
  useGrouping: false,
});

/** Formats numbers of coins and props. */
export class CurrencyUtils {
  /** Short, in the player's language: 1234 is "1.2K" in English. The digits are those of the prices. */
  static toW(value: number): string {
    return short(language.tag).format(value);
  }

  /** 1234567 is "1,234,567" in every language. */
  static formatCoins(value: number): string {
    return grouped.format(value);
  }

  /** 3 is "3.0" in every language. */
  static formatDouble(value: number): string {
    return oneDecimal.format(value);
  }
}
