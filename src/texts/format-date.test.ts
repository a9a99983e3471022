import { afterEach, expect, test } from "vitest";
import { formatDate } from "./format-date";
import { language } from "./language";

afterEach(() => language.speak("en_US"));

test.each([
  ["en", "December 31, 2026"],
  ["de_DE", "31. Dezember 2026"],
  // Its own calendar has other months, and its own digits.
  ["fa", "31 دسامبر 2026"],
  // No browser knows it.
  ["qx", "2026-12-31"],
])("%s writes the month that the challenge's calendar shows", async (locale, text) => {
  await language.speak(locale);
  expect(formatDate(new Date(2026, 11, 31), { dateStyle: "long" })).toBe(text);
});
