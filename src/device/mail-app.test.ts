/*
 * Tests `openMailApp` with a bare event target as its window: a blur lets it resolve, and two
 * seconds without one make it reject.
 */
import { expect, test } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { second } from "../base/clock";
import { openMailApp } from "./mail-app";

test("a mail has been handed over if the player leaves the page, and hasn't if they stay", async () => {
  const clock = new ManualClock();
  const page = Object.assign(new EventTarget(), { location: { href: "" } }) as unknown as Window;
  const open = () => openMailApp("mailto:help@play.example", clock, page);
  const answered = open();
  page.dispatchEvent(new Event("blur"));
  await answered;
  expect(page.location.href).toBe("mailto:help@play.example");

  // The expectation is attached before the clock is wound, so the rejection already has a handler.
  const unanswered = expect(open()).rejects.toThrow("No mail app");
  clock.wind(2 * second);
  await unanswered;
});
