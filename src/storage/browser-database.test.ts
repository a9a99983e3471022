/*
 * Simulates a browser database whose opening hangs, and measures on a manual clock how long
 * requests wait before they fail.
 */
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { second } from "../base/clock";
import { BrowserDatabase } from "./browser-database";

const settle = () => new Promise(setImmediate);

/** The parts of a browser's transaction that matter here. */
function transaction() {
  const begun = { objectStore() {}, commit() {}, oncomplete() {} };
  // Deferred to a microtask so that the code under test can replace oncomplete first.
  queueMicrotask(() => begun.oncomplete());
  return begun;
}

test("callers don't wait long for a database that doesn't answer, until it answers again", async () => {
  const opening = { result: { transaction }, onsuccess() {} };
  vi.stubGlobal("indexedDB", { open: () => opening });
  const clock = new ManualClock();
  const database = new BrowserDatabase(clock);
  const ask = () => database.request("packs", "readonly", () => ({ result: "pack" }) as IDBRequest<string>);
  const waits: number[] = [];
  const wait = async (milliseconds: number) => {
    const asked = clock.now();
    const end = ask().catch(() => waits.push(clock.now() - asked));
    clock.wind(milliseconds);
    await settle();
    return end;
  };

  const first = wait(3 * second);
  await settle();
  void wait(2 * second);
  await first;
  await wait(second);
  // The first request starts at 0 and the second at 3 seconds; both fail at 5. The third starts at
  // 5 and gets just one second.
  expect(waits).toEqual([5 * second, 2 * second, second]);

  // Once the opening succeeds, even winding the clock by four seconds no longer makes a request
  // fail.
  opening.onsuccess();
  expect(await ask()).toBe("pack");
  expect(await wait(4 * second)).toBe("pack");
});
