/*
 * Follows a text from the device's locale to what the app shows: `browser` makes a window whose
 * language a test can change, `followDeviceLanguage` loads the catalogue for it, and `S` reads
 * from that catalogue. The tests share one `language` object, so without the reset before each
 * test, one could start in the language of another.
 */
import { autorun } from "mobx";
import { beforeEach, expect, test, vi } from "vitest";
import { en } from "./catalogues/en";
import { highlightWords } from "./highlight-words";
import { followDeviceLanguage, language } from "./language";
import { S } from "./s";

beforeEach(() => language.speak("en_US"));

function browser(deviceLocale: string) {
  const window = new EventTarget() as Window;
  const documentElement = { lang: "", dir: "" };
  const navigator = { language: deviceLocale };
  // The window gets the same `navigator` object that is returned, so a test can change the
  // device's language through it.
  Object.assign(window, { navigator, document: { documentElement } });
  return { window, navigator, documentElement };
}

test("texts are English until another language is there, and take their values in place", () => {
  expect(S.cancel).toBe("Cancel");
  expect(S.daily_task_wipe_nice(3)).toBe("2 lines elimination * 3 ");
  expect(S.purchase_free_left_time("04", "09")).toBe("04m09s");
  // A replacement string would expand `$&`, but `S` replaces with a function, whose result is
  // taken literally and isn't searched for placeholders again.
  expect(S.sharePuzzleMessage("$& {link}")).toContain("here $& {link}. Would");
});

test("the app speaks the device's language and changes with it", async () => {
  const { window, navigator, documentElement } = browser("he-IL");
  const shown: string[] = [];
  const stop = autorun(() => shown.push(S.cancel));

  await followDeviceLanguage(window, vi.fn());
  expect(documentElement).toEqual({ lang: "he-IL", dir: "rtl" });

  navigator.language = "de-AT";
  window.dispatchEvent(new Event("languagechange"));
  // The event's listener loads the catalogue asynchronously, so the page changes some time after
  // the dispatch.
  await vi.waitFor(() => expect(documentElement).toEqual({ lang: "de-DE", dir: "ltr" }));
  stop();
  expect(shown).toEqual(["Cancel", "ביטול", "Abbrechen"]);
});

test("of two languages asked for in a row, the later one stays", async () => {
  // Once the French catalogue is there, `en_US` is the wanted locale, so the French one is
  // dropped.
  await Promise.all([language.speak("fr_FR"), language.speak("en_US")]);
  expect([language.tag, S.cancel]).toEqual(["en-US", "Cancel"]);
});

test("a key that a catalogue lacks shows its English text", () => {
  language.catalogue = { ok: "Gut" };
  expect([S.ok, S.cancel]).toEqual(["Gut", "Cancel"]);
});

test("tokens give way to highlighted words", () => {
  expect(highlightWords("%block% into a\n%line%!", { block: "Block", line: "Line" })).toEqual([
    { text: "Block", token: "block" },
    { text: " into a\n" },
    { text: "Line", token: "line" },
    { text: "!" },
  ]);
});

test("every catalogue has each English text's key, placeholders and tokens", () => {
  const catalogues = import.meta.glob<Record<string, string>>("./catalogues/*.json", {
    import: "default",
    eager: true,
  });
  const marks = (text = "") => [...new Set(text.match(/\{\w+\}|%\w+%/g))].sort();
  expect(Object.keys(catalogues)).toHaveLength(78);
  for (const [file, catalogue] of Object.entries(catalogues)) {
    expect(Object.keys(catalogue), file).toEqual(Object.keys(en));
    for (const [key, text] of Object.entries(en)) {
      expect(marks(catalogue[key]), `${key} in ${file}`).toEqual(marks(text));
    }
  }
});
