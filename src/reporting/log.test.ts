/*
 * Checks what the log keeps and what it prints, under a frozen clock so that the times in the
 * headings are exact. The records and their count are static and outlive a test, so the numbers
 * expected in the first test hold only while nothing has logged before it.
 */
import { observable, runInAction } from "mobx";
import { afterEach, expect, test, vi } from "vitest";
import { Log } from "./log";

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test("the latest 1000 records are kept, and can be filtered by tag", () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 26, 9, 5, 3) });
  // 1 + 998 + 1 + 1 records make 1001, one above the capacity, so number 1 is dropped and 2
  // becomes the oldest.
  Log.d("dropped");
  for (let count = 0; count < 998; count++) Log.v("filling", "Ads");
  Log.i("event", "Analytics");
  Log.w("untagged");

  const records = Log.dumpRecords("BLOCK");
  expect(records).toHaveLength(1000);
  expect(records[0]).toEqual(["[1001]  2026-12-26 09:05:03", "untagged"]);
  expect(records.at(-1)).toEqual(["[2] #Ads# 2026-12-26 09:05:03", "filling"]);
  expect(Log.dumpRecords("Analytics")).toEqual([["[1000] #Analytics# 2026-12-26 09:05:03", "event"]]);
  expect(Log.tags()).toEqual(["BLOCK", "Ads", "Analytics"]);
});

test("records are only printed in debug mode", () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 26, 9, 5, 3, 7) });
  const printed = vi.spyOn(console, "error").mockImplementation(() => {});
  const settings = observable({ isDebug: false });
  Log.init(settings);
  Log.e("before");
  runInAction(() => {
    settings.isDebug = true;
  });
  Log.e("broken", new TypeError("no board"), "Ads");
  runInAction(() => {
    settings.isDebug = false;
  });
  Log.e("after");

  expect(printed).toHaveBeenCalledOnce();
  expect(printed.mock.lastCall?.[0]).toMatch(
    /^\[BLOCK\] <09:05:03\.007> {2}E {2}#Ads# broken TypeError: no board\n +at /,
  );
});
