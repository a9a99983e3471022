import { number } from "valibot";
import { expect, test, vi } from "vitest";
import { LocalCache, type TextFiles } from "./local-cache";
import { LocalStorage } from "./local-storage";
import { storedKey } from "./stored-key";

const coins = storedKey("coins", number(), 0);
const hints = storedKey("hints", number(), 0);

/** A disk that loses its power after so many characters. */
class Disk implements TextFiles {
  writes = 0;

  constructor(
    readonly files = new Map<string, string>(),
    private power = Number.POSITIVE_INFINITY,
  ) {}

  async read(name: string): Promise<string | undefined> {
    return this.files.get(name);
  }

  write(name: string, text: string): Promise<void> {
    if (this.power < 0) return new Promise(() => {});
    this.writes += 1;
    this.files.set(name, text.slice(0, this.power));
    this.power -= text.length + 1;
    return this.power < 0 ? new Promise(() => {}) : Promise.resolve();
  }
}

function open(files: TextFiles) {
  const reportError = vi.fn();
  const cache = new LocalCache(files, reportError);
  return { cache, storage: new LocalStorage(cache, reportError), reportError };
}

const whole = '{"coins":5}';

test("killed at any moment, the next start has the last whole state or the one that was being written", async () => {
  const before = new Map([
    ["local_cache", whole],
    ["local_cache.bak", whole],
  ]);
  for (let power = 0; power <= 2 * '{"coins":6,"hints":1}'.length + 2; power++) {
    const disk = new Disk(new Map(before), power);
    const first = open(disk);
    await Promise.all([first.storage.write(coins, 6), first.storage.write(hints, 1)]);
    void first.cache.flush();
    await settled();

    const { storage } = open(new Disk(disk.files));
    const state = [await storage.read(coins), await storage.read(hints)];
    expect([
      [5, 0],
      [6, 1],
    ]).toContainEqual(state);
    // The main file was finished, whatever became of the backup.
    if (power > '{"coins":6,"hints":1}'.length) expect(state).toEqual([6, 1]);
  }
});

test.each([
  ["a missing main file", undefined, whole, 5],
  ["an empty main file", "", whole, 5],
  ["half a main file", '{"coins":', whole, 5],
  ["a main file that holds something else", "[5]", whole, 5],
  ["a damaged backup", whole, '{"co', 5],
  ["both files damaged", '{"coins":', '{"co', 0],
  ["a new installation", undefined, undefined, 0],
])("with %s the best of both files is taken, and both are whole again", async (_, main, backup, expected) => {
  const files = new Map<string, string>();
  if (main !== undefined) files.set("local_cache", main);
  if (backup !== undefined) files.set("local_cache.bak", backup);
  const { cache, storage } = open(new Disk(files));
  expect(await storage.read(coins)).toBe(expected);

  await storage.write(hints, 2);
  await cache.flush();
  for (const text of files.values())
    expect(JSON.parse(text)).toEqual({ ...(expected && { coins: expected }), hints: 2 });
  expect(files.size).toBe(2);
});

test("what is written in one go reaches the files in one go, and nothing that comes meanwhile is left out", async () => {
  const disk = new Disk(new Map([["local_cache", whole]]));
  const { cache, storage } = open(disk);
  await Promise.all([storage.write(coins, 1), storage.write(coins, 2), storage.write(hints, 3)]);
  await cache.flush();
  expect(disk.writes).toBe(2);

  await storage.write(coins, 8);
  const flushed = cache.flush();
  await storage.remove(hints);
  expect(await storage.read(hints)).toBe(0);
  await flushed;
  await cache.flush();
  expect(disk.files.get("local_cache")).toBe('{"coins":8}');
});

test("a write that fails leaves the backup alone, is reported, and is made up for", async () => {
  const disk = new Disk(
    new Map([
      ["local_cache", whole],
      ["local_cache.bak", whole],
    ]),
  );
  const { cache, storage, reportError } = open(disk);
  const write = vi.spyOn(disk, "write").mockRejectedValue(new Error("full"));
  await storage.write(coins, 9);
  await cache.flush();
  expect(write).not.toHaveBeenCalledWith("local_cache.bak", expect.anything());
  expect(reportError).toHaveBeenCalled();
  expect(await storage.read(coins)).toBe(9);

  write.mockRestore();
  await cache.flush();
  expect([...disk.files.values()]).toEqual(['{"coins":9}', '{"coins":9}']);
});

test("files that can't be reached are never overwritten, and the run goes on in memory", async () => {
  const disk = new Disk(new Map([["local_cache", whole]]));
  disk.read = () => Promise.reject(new Error("no access"));
  const { cache, storage, reportError } = open(disk);
  await storage.write(coins, 1);
  await cache.flush();
  expect(await storage.read(coins)).toBe(1);
  expect(disk.files.get("local_cache")).toBe(whole);
  expect(reportError).toHaveBeenCalled();
});

test("a value of another kind than its key's counts as absent, and is reported", async () => {
  const { storage, reportError } = open(new Disk(new Map([["local_cache", '{"coins":"many"}']])));
  expect(await storage.read(coins)).toBe(0);
  expect(reportError).toHaveBeenCalledOnce();
});

/** Lets everything that waits for nothing but the disk go on. */
const settled = () => new Promise((resolve) => setImmediate(resolve));
