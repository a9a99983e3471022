/*
 * Drives the shared `language` object through an event target with just the window properties that
 * `followDeviceLanguage` reads and writes.
 */
import { autorun } from "mobx";
import { afterEach, expect, test, vi } from "vitest";
import { followDeviceLanguage, language } from "./language";
import { S } from "./s";

afterEach(() => language.speak("en_US"));

test("the app uses the device's language and follows its changes", async () => {
  const documentElement = { lang: "", dir: "" };
  const navigator = { language: "he-IL" };
  const window = Object.assign(new EventTarget(), { navigator, document: { documentElement } });
  const shown: string[] = [];
  const stop = autorun(() => shown.push(S.cancel));

  await followDeviceLanguage(window as unknown as Window, vi.fn());
  expect(documentElement).toEqual({ lang: "he-IL", dir: "rtl" });

  // No Austrian German is listed, so the first German entry, `de_DE`, is expected.
  navigator.language = "de-AT";
  window.dispatchEvent(new Event("languagechange"));
  await vi.waitFor(() => expect(documentElement).toEqual({ lang: "de-DE", dir: "ltr" }));
  stop();
  // One entry from the autorun's start, and one for each catalogue that was put in place.
  expect(shown).toEqual(["Cancel", "ביטול", "Abbrechen"]);
});

test("if two languages are requested in a row, the later one wins", async () => {
  await Promise.all([language.speak("fr_FR"), language.speak("en_US")]);
  expect([language.tag, S.cancel]).toEqual(["en-US", "Cancel"]);
});
