const stores = ["changes", "protected", "packs", "log"] as const;

type StoreName = (typeof stores)[number];

/** The browser's own database. What is written there outlives a browser that is killed a moment later. */
export class BrowserDatabase {
  private connection: Promise<IDBDatabase> | undefined;

  /**
   * Makes requests in a transaction of their own, and gives the answer to the last one. Transactions take effect in
   * the order of the calls.
   */
  async request<T>(
    store: StoreName,
    mode: IDBTransactionMode,
    act: (store: IDBObjectStore) => IDBRequest<T> | undefined,
  ): Promise<T | undefined> {
    this.connection ??= connect();
    const { connection } = this;
    try {
      return await run(await connection, store, mode, act);
    } catch {
      // Phones cut the connections of pages in the background: a fresh one tells whether that was all.
      if (this.connection === connection) this.connection = connect();
      return run(await this.connection, store, mode, act);
    }
  }
}

const run = <T>(
  database: IDBDatabase,
  name: StoreName,
  mode: IDBTransactionMode,
  act: (store: IDBObjectStore) => IDBRequest<T> | undefined,
): Promise<T | undefined> =>
  new Promise((resolve, reject) => {
    const transaction = database.transaction(name, mode);
    const request = act(transaction.objectStore(name));
    transaction.oncomplete = () => resolve(request?.result);
    transaction.onabort = () => reject(transaction.error);
    // Otherwise the page would have to live on until the requests have been answered. Older browsers answer no reading
    // ones after that.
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
