import { expect, test } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { second } from "../base/clock";
import { openMailApp } from "./mail-app";

test("a mail has gone to its app when the player no longer looks at the page, and nowhere when they still do", async () => {
  const clock = new ManualClock();
  const page = Object.assign(new EventTarget(), { location: { href: "" } }) as unknown as Window;
  const open = () => openMailApp("mailto:help@play.example", clock, page);
  const answered = open();
  page.dispatchEvent(new Event("blur"));
  await answered;
  expect(page.location.href).toBe("mailto:help@play.example");

  const unanswered = expect(open()).rejects.toThrow("No app");
  clock.wind(2 * second);
  await unanswered;
});
