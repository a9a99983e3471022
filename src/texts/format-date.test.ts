import { afterEach, expect, test } from "vitest";
import { formatDate } from "./format-date";
import { language } from "./language";

afterEach(() => language.speak("en_US"));

test.each([
  ["en", "December 31, 2026"],
  ["de_DE", "31. Dezember 2026"],
  // This locale has its own calendar, with other months, and its own digits.
  ["fa", "31 دسامبر 2026"],
  // Browsers don't know this locale.
  ["qx", "2026-12-31"],
])("%s writes the month as the challenge's calendar shows it", async (locale, text) => {
  await language.speak(locale);
  expect(formatDate(new Date(2026, 11, 31), { dateStyle: "long" })).toBe(text);
});
