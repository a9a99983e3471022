import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import type { BrowserDatabase } from "./browser-database";
import { BrowserTexts } from "./browser-texts";

class LocalStorage implements Storage {
  texts = new Map<string, string>();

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
    this.texts.set(key, text);
  }

  removeItem(key: string): void {
    this.texts.delete(key);
  }

  clear(): void {
    this.texts.clear();
  }
}

function browser() {
  const localStorage = new LocalStorage();
  const changes = new Map<string, unknown>();
  const store = {
    put: (change: unknown, key: string) => ({ result: void changes.set(key, change) }),
    getAll: () => ({ result: [...changes.values()] }),
  } as unknown as IDBObjectStore;
  const database: Pick<BrowserDatabase, "request"> = {
    request: async (_store, _mode, act) => act(store).result,
  };
  const clock = new ManualClock(1000);
  const reportError = vi.fn();
  const startAfresh = vi.fn();
  const open = () => new BrowserTexts({ localStorage }, database, clock, startAfresh, reportError);
  return { localStorage, database, clock, startAfresh, reportError, open };
}

const textIn = async (texts: BrowserTexts, key: string) => (await texts.get({ key })).value;

test("what the local storage loses with a killed browser comes back at the next start", async () => {
  const { open, localStorage } = browser();
  const first = open();
  await first.keys();
  await first.set({ key: "theme", value: "old" });
  await first.set({ key: "game", value: "saved" });
  const onDisk = new Map(localStorage.texts);
  await first.set({ key: "theme", value: "newer" });
  await first.set({ key: "theme", value: "newest" });
  await first.remove({ key: "game" });

  localStorage.texts = onDisk;
  const next = open();
  expect(await textIn(next, "theme")).toBe("newest");
  expect(await textIn(next, "game")).toBeNull();
  expect(await next.keys()).toEqual({ keys: ["theme", "latest_change"] });
});

test("the local storage has the last word on what it hasn't lost", async () => {
  const { open, localStorage } = browser();
  const first = open();
  await first.keys();
  await first.set({ key: "theme", value: "old" });
  localStorage.setItem("CapacitorStorage.theme", "edited");
  expect(await textIn(open(), "theme")).toBe("edited");
});

test("a window that another one has overtaken stores nothing more, and starts afresh", async () => {
  const { open, startAfresh, localStorage } = browser();
  const first = open();
  expect(first.isOutdated()).toBe(false);
  await first.keys();
  await first.set({ key: "coins", value: "1" });
  const second = open();
  await second.keys();
  // A window that opens stores much of what it has just read.
  await second.set({ key: "coins", value: "1" });
  await second.remove({ key: "game" });
  expect([first.isOutdated(), second.isOutdated()]).toEqual([false, false]);

  await second.set({ key: "coins", value: "100" });
  expect(startAfresh).not.toHaveBeenCalled();
  await first.set({ key: "coins", value: "2" });
  expect(startAfresh).toHaveBeenCalledOnce();
  expect(localStorage.getItem("CapacitorStorage.coins")).toBe("100");
  expect(second.isOutdated()).toBe(false);
});

test.each([
  ["refuses", () => Promise.reject(new Error("private window"))],
  ["hangs", () => new Promise<never>(() => {})],
])("with a database that %s the local storage serves alone", async (_, request) => {
  const { open, database, clock, reportError, localStorage } = browser();
  database.request = request;
  const texts = open();
  clock.wind(5000);
  await texts.keys();
  await texts.set({ key: "theme", value: "a" });
  await texts.set({ key: "theme", value: "b" });
  expect(localStorage.getItem("CapacitorStorage.theme")).toBe("b");
  expect(reportError).toHaveBeenCalledOnce();
});
