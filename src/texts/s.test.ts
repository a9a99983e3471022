/*
 * Checks how `S` fills in values and falls back to English, then compares the catalogue files with
 * the English texts.
 */
import { afterEach, expect, test } from "vitest";
import { en } from "./catalogues/en";
import { language } from "./language";
import { S } from "./s";

afterEach(() => language.speak("en_US"));

test("values are inserted into texts unchanged, whatever they contain", () => {
  expect(S.cancel).toBe("Cancel");
  expect(S.daily_task_wipe_nice(3)).toBe("2 lines elimination * 3 ");
  expect(S.purchase_free_left_time("04", "09")).toBe("04m09s");
  expect(S.sharePuzzleMessage("$& {link}")).toContain("here $& {link}. Would");
});

test("a key that a catalogue lacks shows its English text", () => {
  // This replaces the catalogue but not the locale; `speak` puts both back after the test.
  language.catalogue = { ok: "Gut" };
  expect([S.ok, S.cancel]).toEqual(["Gut", "Cancel"]);
});

test("every catalogue has the keys, placeholders and tokens of the English texts", () => {
  const catalogues = import.meta.glob<Record<string, string>>("./catalogues/*.json", {
    import: "default",
    eager: true,
  });
  // Duplicates are dropped and the rest is sorted, so a translation may repeat or reorder its
  // marks, but not lose or add one.
  const marks = (text = "") => [...new Set(text.match(/\{\w+\}|%\w+%/g))].sort();
  expect(Object.keys(catalogues)).toHaveLength(78);
  for (const [file, catalogue] of Object.entries(catalogues)) {
    // Arrays are compared here, so the keys must be in the same order too.
    expect(Object.keys(catalogue), file).toEqual(Object.keys(en));
    expect(catalogue.sharePuzzleSubject, `${file} says that the game is free`).toMatch(
      /\S Nuvettas|Nuvettas \S/,
    );
    for (const [key, text] of Object.entries(en)) {
      expect(marks(catalogue[key]), `${key} in ${file}`).toEqual(marks(text));
    }
  }
});
