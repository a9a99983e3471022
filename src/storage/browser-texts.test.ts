/*
 * Runs `BrowserTexts` against a fake local storage and a fake database, and checks which texts the
 * next start loads. `browser` builds both stores once per test, and each call of its `open` starts
 * a new window on them, so what is stored carries over from one start to the next. Tests imitate a
 * kill by putting back an earlier snapshot of the local storage or by dropping its writes, and
 * failures by replacing `database.request` or limiting `room`.
 */
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import type { BrowserDatabase } from "./browser-database";
import { BrowserTexts } from "./browser-texts";

/** Takes no more changes once the browser has been killed, after a given number of them. */
class LocalStorage implements Storage {
  texts = new Map<string, string>();
  /** In characters. */
  room = Number.POSITIVE_INFINITY;
  changesLeft = Number.POSITIVE_INFINITY;

  get length(): number {
    return this.texts.size;
  }

  key(index: number): string | null {
    return [...this.texts.keys()][index] ?? null;
  }

  getItem(key: string): string | null {
    return this.texts.get(key) ?? null;
  }

  setItem(key: string, text: string): void {
    // The old text of this key doesn't count, but names do. The check comes before any change, so
    // a refused text leaves the former one in place.
    const others = [...this.texts].filter(([name]) => name !== key);
    if ([...others, [key, text]].flat().join("").length > this.room) throw new Error("QuotaExceededError");
    // A dropped change throws nothing, so the code under test runs on as if it had succeeded.
    // `Infinity` stays `Infinity` when decremented: by default nothing is dropped.
    if (this.changesLeft-- > 0) this.texts.set(key, text);
  }

  removeItem(key: string): void {
    if (this.changesLeft-- > 0) this.texts.delete(key);
  }

  clear(): void {
    this.texts.clear();
  }
}

function browser() {
  const localStorage = new LocalStorage();
  const copies = new Map<string, unknown>();
  const store = {
    put: (copy: unknown, key: string) => ({ result: void copies.set(key, copy) }),
    getAll: () => ({ result: [...copies.values()] }),
  } as unknown as IDBObjectStore;
  const database: Pick<BrowserDatabase, "ask" | "request"> = {
    request: async (_store, _mode, act) => act(store)?.result,
    // Looks `request` up at each call, so a test that replaces it changes `ask` too.
    ask: (...call) => database.request(...call),
  };
  const clock = new ManualClock(1000);
  const reload = vi.fn();
  const reportError = vi.fn();
  const open = async () => {
    const texts = new BrowserTexts({ localStorage }, database, clock, reload, reportError);
    return { texts, loaded: Object.fromEntries(await texts.load()) };
  };
  return { localStorage, copies, database, clock, reload, reportError, open };
}

/** The database answers nothing until the returned function is called. */
function holdBack(database: Pick<BrowserDatabase, "request">): () => void {
  const { request } = database;
  let answer = () => {};
  const late = new Promise<void>((resolve) => {
    answer = resolve;
  });
  database.request = async (...call) => {
    await late;
    return request(...call);
  };
  return answer;
}

const changes = (texts: Record<string, string | undefined>) => new Map(Object.entries(texts));

test("what the local storage loses when the browser is killed is restored at the next start", async () => {
  const { open, localStorage } = browser();
  const { texts } = await open();
  await texts.store(changes({ theme: "old", game: "saved" }));
  const onDisk = new Map(localStorage.texts);
  await texts.store(changes({ theme: "newer" }));
  await texts.store(changes({ theme: "newest", game: undefined }));

  // The disk is back at the first change, whose number is lower than that of the copies. The
  // removal of `game` survives as a copy without a value.
  localStorage.texts = onDisk;
  expect((await open()).loaded).toEqual({ theme: "newest" });
});

test.each([true, false])(
  "killed at any moment, a change is there at the next start either as a whole or not at all (copied: %s)",
  async (isCopied) => {
    // Storing `after` takes five changes: the number is removed, three texts are set, and the new
    // number is set. With `written` at 4 all the texts are there but no number, which reads as 0,
    // so the database's copies win.
    for (let written = 0; written < 6; written++) {
      const { open, localStorage, copies } = browser();
      const { texts } = await open();
      const before = { game: "a", coins: "1" };
      const after = { game: "b", coins: "2", props: "3" };
      await texts.store(changes(before));
      const copied = new Map(copies);

      localStorage.changesLeft = written;
      await texts.store(changes(after));
      localStorage.changesLeft = Number.POSITIVE_INFINITY;
      if (!isCopied) for (const [key] of copies) copies.delete(key);
      if (!isCopied) for (const [key, copy] of copied) copies.set(key, copy);
      expect((await open()).loaded).toEqual(isCopied || written === 5 ? after : before);
    }
  },
);

test("while the local storage is full, the database keeps every change", async () => {
  const { open, localStorage, reload, reportError } = browser();
  const { texts } = await open();
  await texts.store(changes({ coins: "10", game: "0" }));
  const { texts: other } = await open();
  localStorage.room = [...localStorage.texts].flat().join("").length;
  // The last round's "0" equals what the local storage still holds, but it must not be skipped as
  // unchanged: the database has "0 11 22" by then.
  for (const game of ["0 11", "0 11 22", "0"]) {
    // There is only room for the coins.
    await texts.store(changes({ coins: game.length.toString(), game, theme: game && "new" }));
    expect(texts.isOutdated()).toBe(false);
    // A refused change leaves a different number in the local storage although the texts are as
    // before, which is how the other window notices.
    expect(other.isOutdated()).toBe(true);
  }
  await texts.store(changes({ game: "0 11 22 33" }));

  const { texts: next, loaded } = await open();
  expect(loaded).toEqual({ coins: "1", game: "0 11 22 33", theme: "new" });
  await next.store(changes({ theme: undefined, game: "0 11 22 33 44" }));
  localStorage.room = Number.POSITIVE_INFINITY;
  // Refused changes are tried again with the next store, so this one brings `coins` and `game`
  // along.
  await next.store(changes({ skin: "a" }));
  expect(Object.fromEntries(localStorage.texts)).toMatchObject({
    "CapacitorStorage.coins": "1",
    "CapacitorStorage.game": "0 11 22 33 44",
    "CapacitorStorage.skin": "a",
  });
  expect((await open()).loaded).toEqual({ coins: "1", game: "0 11 22 33 44", skin: "a" });
  expect(reload).not.toHaveBeenCalled();
  // Once per run.
  expect(reportError).toHaveBeenCalledTimes(2);
});

test("a game that a late database has made outdated stores nothing more, even without room in the local storage", async () => {
  const { open, database, clock, localStorage, reload } = browser();
  const { texts } = await open();
  await texts.store(changes({ game: "a" }));
  localStorage.room = [...localStorage.texts].flat().join("").length;
  await texts.store(changes({ game: "ab" }));

  const answer = holdBack(database);
  const opening = open();
  // `opening` can't be awaited before this: with the database held back, it settles only when the
  // clock passes the 3000 ms that a start waits.
  clock.wind(5000);
  const { texts: blind } = await opening;
  answer();
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce());
  // The late answer has set the number that this window last saw to `NaN`, which equals no number,
  // so the window counts as outdated although the local storage had no room for the newer text.
  await blind.store(changes({ game: "b" }));
  expect((await open()).loaded).toEqual({ game: "ab" });
});

test("what neither the local storage nor the database takes is refused as a whole, and can be stored later", async () => {
  const { open, database, localStorage } = browser();
  const { texts } = await open();
  await texts.store(changes({ coins: "1", game: "a" }));
  localStorage.room = [...localStorage.texts].flat().join("").length;
  await texts.store(changes({ coins: "2", game: "ab" }));

  const { request } = database;
  database.request = () => Promise.reject(new Error("QuotaExceededError"));
  const last = changes({ coins: "3", game: "abc" });
  // The first try fails in both places and makes the run go on without the database; the second is
  // refused by the local storage alone.
  for (let tries = 0; tries < 2; tries++) await expect(texts.store(last)).rejects.toThrow("full");
  database.request = request;
  expect((await open()).loaded).toEqual({ coins: "2", game: "ab" });
  expect(texts.isOutdated()).toBe(false);
  localStorage.room = Number.POSITIVE_INFINITY;
  // Its number is just above those of the failed tries, so it beats the database's copies, which
  // are still at the second change.
  await texts.store(last);
  expect((await open()).loaded).toEqual({ coins: "3", game: "abc" });
});

test("the local storage wins unless it has lost something", async () => {
  const { open, localStorage } = browser();
  const { texts } = await open();
  await texts.store(changes({ theme: "old" }));
  // This leaves the change number alone. It still equals the number of the copies, which win only
  // with a higher one.
  localStorage.setItem("CapacitorStorage.theme", "edited");
  expect((await open()).loaded).toEqual({ theme: "edited" });
});

test("a window whose texts another one has changed stores nothing more, and reloads", async () => {
  const { open, reload, localStorage } = browser();
  const { texts: first } = await open();
  expect(first.isOutdated()).toBe(false);
  await first.store(changes({ coins: "1" }));
  const { texts: second } = await open();
  // A new window stores much of what it has just read.
  await second.store(changes({ coins: "1", game: undefined }));
  // Both texts match what is stored, a missing one counting as removed, so no new number was
  // written.
  expect([first.isOutdated(), second.isOutdated()]).toEqual([false, false]);

  await second.store(changes({ coins: "100" }));
  expect(reload).not.toHaveBeenCalled();
  await first.store(changes({ coins: "2" }));
  expect(reload).toHaveBeenCalledOnce();
  expect(localStorage.getItem("CapacitorStorage.coins")).toBe("100");
  expect(second.isOutdated()).toBe(false);
});

test.each([
  ["refuses", () => Promise.reject(new Error("private window"))],
  ["hangs", () => new Promise<never>(() => {})],
])("with a database that %s the local storage is used alone", async (_, request) => {
  const { open, database, clock, reportError, localStorage } = browser();
  database.request = request;
  const opening = open();
  clock.wind(5000);
  const { texts } = await opening;
  await texts.store(changes({ theme: "a" }));
  await texts.store(changes({ theme: "b" }));
  expect(localStorage.getItem("CapacitorStorage.theme")).toBe("b");
  expect(reportError).toHaveBeenCalledOnce();
});

test("a database that is late once still restores what a killed browser has lost", async () => {
  const { open, database, clock, reload, localStorage } = browser();
  const { texts } = await open();
  await texts.store(changes({ game: "old" }));
  const onDisk = new Map(localStorage.texts);
  await texts.store(changes({ game: "newer", coins: "5" }));
  localStorage.texts = onDisk;

  const answer = holdBack(database);
  const opening = open();
  clock.wind(5000);
  const { texts: blind, loaded } = await opening;
  expect(loaded).toEqual({ game: "old" });
  clock.wind(5000);
  // Each store without the database raises the number by 0.001, so two of them stay below the lost
  // change, which is at least 1 above the one on disk.
  for (const game of ["blind 1", "blind 2"]) await blind.store(changes({ game, blind: "yes" }));

  // The newer texts win, whether the run still receives the answer or not.
  const killed = new Map(localStorage.texts);
  answer();
  await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce());
  expect((await open()).loaded).toEqual({ game: "newer", coins: "5" });
  localStorage.texts = killed;
  // `blind` is gone as well: the database's texts replace the stored ones as a whole.
  expect((await open()).loaded).toEqual({ game: "newer", coins: "5" });
});

test("what a run has stored without the database is copied as soon as the database answers", async () => {
  const { open, database, localStorage } = browser();
  const { request } = database;
  database.request = () => Promise.reject(new Error("busy"));
  const { texts: alone } = await open();
  await alone.store(changes({ game: "alone", coins: "5" }));

  database.request = request;
  const { texts } = await open();
  const onDisk = new Map(localStorage.texts);
  await texts.store(changes({ game: "next" }));
  localStorage.texts = onDisk;
  // This run never changed `coins`. Had its start not copied them, they would be missing from the
  // database, whose newer texts would then have removed them here.
  expect((await open()).loaded).toEqual({ game: "next", coins: "5" });
});
