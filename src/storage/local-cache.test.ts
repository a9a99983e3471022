/*
 * Opens a `LocalStorage` and its `LocalCache` on texts held in memory, and checks what is read
 * when these are missing or damaged, and that the next write leaves both of them complete.
 */
import { number } from "valibot";
import { expect, test, vi } from "vitest";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { storedTextsOn } from "../../tests/support/preferences-on";
import { LocalCache } from "./local-cache";
import { LocalStorage } from "./local-storage";
import { storedKey } from "./stored-key";

const coins = storedKey("coins", number(), 0);
const hints = storedKey("hints", number(), 0);

function open(stored: Record<string, string>) {
  const phone = new MemoryTexts(stored);
  const reportError = vi.fn();
  const cache = new LocalCache(storedTextsOn(phone), reportError);
  return { phone, storage: new LocalStorage(cache, reportError), reportError };
}

const whole = '{"coins":5}';

test.each([
  ["a missing main text", undefined, whole, 5],
  ["an empty main text", "", whole, 5],
  ["half a main text", '{"coins":', whole, 5],
  ["a main text that holds something else", "[5]", whole, 5],
  ["a damaged backup", whole, '{"co', 5],
  ["both texts damaged", '{"coins":', '{"co', 0],
  ["a new installation", undefined, undefined, 0],
])("with %s the best of both is taken, and both are complete again", async (_, main, backup, expected) => {
  const { phone, storage } = open({
    ...(main !== undefined && { local_cache: main }),
    ...(backup !== undefined && { "local_cache.bak": backup }),
  });
  expect(await storage.read(coins)).toBe(expected);

  // Loading from a good main text writes nothing, so a damaged backup is repaired only by this
  // write.
  await storage.write(hints, 2);
  // A write resolves without waiting for the cache's two texts to be stored.
  await vi.waitFor(() => expect(phone.texts.get("local_cache.bak")).toContain("hints"));
  // An `expected` of 0 spreads to nothing: falling back to the absent value must not store
  // `coins`.
  for (const text of phone.texts.values())
    expect(JSON.parse(text)).toEqual({ ...(expected && { coins: expected }), hints: 2 });
  expect(phone.texts.size).toBe(2);
});

test("a value of the wrong type counts as absent, and is reported", async () => {
  // The text itself parses, so the backup isn't consulted, and the one report comes from the
  // schema check.
  const { storage, reportError } = open({ local_cache: '{"coins":"many"}' });
  expect(await storage.read(coins)).toBe(0);
  expect(reportError).toHaveBeenCalledOnce();
});
