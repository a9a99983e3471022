import { type Cancel, type Clock, systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { clamp } from "../base/numbers";

const stores = ["changes", "protected", "packs", "log"] as const;

type StoreName = (typeof stores)[number];

type Requests<T> = (store: IDBObjectStore) => IDBRequest<T> | undefined;

// In milliseconds.
/** Some browsers' databases never answer. */
const longestSilence = 4000;
/** When a frozen page resumes, its timers fire before the database's answers arrive. */
const lastChance = 1000;

/** The browser's own database. What is written there survives even if the browser is killed a moment later. */
export class BrowserDatabase {
  private connection: Promise<IDBDatabase> | undefined;
  /** When the oldest unanswered request was made. */
  private silentSince: number | undefined;

  constructor(private readonly clock: Clock) {}

  /**
   * Makes requests in one transaction, and returns the result of the last one. Transactions take effect in the order
   * of the calls. Rejects if the database doesn't answer; later calls don't wait for it again.
   */
  request<T>(store: StoreName, mode: IDBTransactionMode, act: Requests<T>): Promise<T | undefined> {
    const answer = this.ask(store, mode, act);
    const silence = this.clock.now() - (this.silentSince ?? 0);
    let stopWaiting: Cancel = () => {};
    const end = new Promise<never>((_, reject) => {
      const giveUp = () => reject(new Error("The database doesn't answer"));
      stopWaiting = this.clock.after(clamp(longestSilence - silence, 0, longestSilence), () => {
        stopWaiting = this.clock.after(lastChance, giveUp);
      });
    });
    return Promise.race([answer, end]).finally(() => stopWaiting());
  }

  /** The same without a timeout, for callers that can use the result whenever it comes. It may never come. */
  async ask<T>(store: StoreName, mode: IDBTransactionMode, act: Requests<T>): Promise<T | undefined> {
    this.silentSince ??= this.clock.now();
    this.connection ??= connect();
    const { connection } = this;
    try {
      return await run(await connection, store, mode, act);
    } catch {
      // Phones cut the connections of pages in the background, so try once more with a new one.
      if (this.connection === connection) this.connection = connect();
      return await run(await this.connection, store, mode, act);
    } finally {
      this.silentSince = undefined;
    }
  }
}

/** The one database connection that all parts of the app share. */
export const browserDatabase = (): BrowserDatabase =>
  Injector.provideOnce(BrowserDatabase, () => new BrowserDatabase(systemClock));

const run = <T>(
  database: IDBDatabase,
  name: StoreName,
  mode: IDBTransactionMode,
  act: Requests<T>,
): Promise<T | undefined> =>
  new Promise((resolve, reject) => {
    const transaction = database.transaction(name, mode);
    const request = act(transaction.objectStore(name));
    transaction.oncomplete = () => resolve(request?.result);
    transaction.onabort = () => reject(transaction.error);
    // Otherwise the page would have to stay open until the requests have been answered. Read requests must not
    // commit: older browsers don't answer them after that.
    if (mode === "readwrite") transaction.commit();
  });

const connect = (): Promise<IDBDatabase> =>
  new Promise((resolve, reject) => {
    const request = indexedDB.open("storage", 3);
    request.onupgradeneeded = () => {
      const { result: database } = request;
      for (const name of stores) {
        if (!database.objectStoreNames.contains(name)) database.createObjectStore(name);
      }
    };
    request.onsuccess = () => {
      const database = request.result;
      // A newer version of the app may be waiting in another window.
      database.onversionchange = () => database.close();
      resolve(database);
    };
    request.onerror = () => reject(request.error);
  });
