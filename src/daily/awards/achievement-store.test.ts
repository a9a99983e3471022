/*
 * Checks how trophies are merged, dated, sorted and stored. The store runs on texts in memory and
 * on a clock that starts at 50 seconds and moves only when a test winds it, so the expected dates
 * are exact.
 */
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../../tests/support/manual-clock";
import { MemoryTexts } from "../../../tests/support/memory-texts";
import { preferencesOn } from "../../../tests/support/preferences-on";
import { second } from "../../base/clock";
import { AchievementStore } from "./achievement-store";

const award = { id: "garden", i: 1, r: "garden/1.png", t: "Garden", o: 1 };

function start(stored: readonly string[]) {
  // The stored list holds each award as a JSON text of its own, so the entries are strings inside
  // another JSON text.
  const texts = new MemoryTexts({ activity_awards: JSON.stringify(stored) });
  const clock = new ManualClock(50 * second);
  const reportError = vi.fn();
  return { texts, clock, reportError, store: new AchievementStore(preferencesOn(texts), clock, reportError) };
}

test("an award can rise but not fall, and keeps its date; each run of an activity has its own", async () => {
  const { store, clock } = start([]);
  await store.addOrUpdateAward(award);
  clock.wind(50 * second);
  // The higher stage brings its picture along, but the first title and the date of 50 stay.
  await store.addOrUpdateAward({ ...award, i: 3, r: "garden/3.png", t: "Jardin" });
  await store.addOrUpdateAward({ ...award, i: 2 });
  // Another run is another award, dated 100 by now, so it sorts before the one from 50.
  await store.addOrUpdateAward({ ...award, o: 2 });
  expect(store.awards).toEqual([
    { ...award, o: 2, d: 100 },
    { ...award, i: 3, r: "garden/3.png", d: 50 },
  ]);
});

test("a picture that loads late is added to its award, and stays", async () => {
  const { store } = start([]);
  await store.addOrUpdateAward({ ...award, r: null, t: null });
  // The stage is the same, so this passes only because the stored award has no picture yet. The
  // next call brings none and changes nothing.
  await store.addOrUpdateAward(award);
  await store.addOrUpdateAward({ ...award, r: null, t: null });
  expect(store.awards).toEqual([{ ...award, d: 50 }]);
});

test("an unreadable entry doesn't affect the others, and is still stored after the next award", async () => {
  // The second entry is valid JSON but lacks required fields, and the third isn't JSON at all;
  // each is reported once.
  const { store, texts, reportError } = start(['{"id":"sea","i":1,"d":7}', '{"id":"sea"}', "{"]);
  await store.ready;
  expect(store.awards).toEqual([{ id: "sea", i: 1, d: 7, r: null, t: null, o: null }]);
  expect(reportError).toHaveBeenCalledTimes(2);
  await store.addOrUpdateAward(award);
  // Readable awards come first, by date, and the unreadable texts follow unchanged.
  expect(JSON.parse(texts.texts.get("activity_awards") ?? "")).toEqual([
    JSON.stringify({ ...award, d: 50 }),
    JSON.stringify(store.awards[1]),
    '{"id":"sea"}',
    "{",
  ]);
});
