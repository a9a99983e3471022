/*
 * Checks the short number format in three languages, including that Persian keeps Latin digits.
 */
import { afterEach, expect, test } from "vitest";
import { language } from "../texts/language";
import { CurrencyUtils } from "./currency-utils";

// The language is shared state, and would carry over into the next test.
afterEach(() => language.speak("en_US"));

test.each([
  ["en_US", "1.2K"],
  ["de_DE", "1234"],
  ["fa", "1.2\u00a0هزار"],
])("%s has its own format for short numbers, with the same digits as the prices", async (locale, many) => {
  await language.speak(locale);
  expect([50, 1234].map(CurrencyUtils.toW)).toEqual(["50", many]);
});
