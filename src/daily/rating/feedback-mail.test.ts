/*
 * Checks the text of the feedback mail and the link that carries it.
 */
import { afterEach, expect, test, vi } from "vitest";
import { feedbackLink, formatContactContent } from "./feedback-mail";

afterEach(() => vi.unstubAllEnvs());

test("the mail lists the player's account, device and region, and leaves out what is unknown", () => {
  // The offset comes from the runtime's time zone, not from the sender: Berlin's winter offset is
  // -60 minutes, which becomes utc1.
  vi.stubEnv("TZ", "Europe/Berlin");
  const sender = { device: "Maker - One", country: "DE", timezone: "Europe/Berlin", language: "de" };
  const winter = new Date(2026, 0, 5);
  const known = formatContactContent({ ...sender, uid: "p42", installedAt: +new Date(2025, 11, 24) }, winter);
  // Four fixed lines of instructions come first, so the details start at index 4.
  expect(known.split("\n").slice(4, 10)).toEqual([
    "Userid:p42",
    "Install Date:2025-12-24",
    "Device:Maker - One",
    "Country:DE",
    "Time Zone:Europe/Berlin-utc1",
    "Language:de",
  ]);
  expect(formatContactContent({ ...sender, uid: "", installedAt: 0 }, winter)).not.toMatch(/Userid|Install/);
});

test("the player's comment can't change other parts of the address", () => {
  const app = { platform: "android", name: "App", version: "1.2.3", build: "45" };
  // Unescaped, the & would start a bcc field and the # would cut off the body.
  const link = new URL(feedbackLink("help@play.example", app, "info\n", "Cool & fun?\n#1&bcc=me"));
  expect(link.pathname).toBe("help@play.example");
  expect(Object.fromEntries(link.searchParams)).toEqual({
    subject: "Feedback - App(A1.2.3 - 45)",
    body: "\r\n\r\ninfo\r\n\r\n\r\nCool & fun?\r\n#1&bcc=me",
  });
});
