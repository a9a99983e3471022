const stores = ["preferences", "protected", "files"] as const;

type StoreName = (typeof stores)[number];

/** The browser's own database. What is written there outlives a browser that is killed a moment later. */
export class BrowserDatabase {
  private connection: Promise<IDBDatabase> | undefined;

  /** Runs one request in a transaction of its own. Transactions take effect in the order of the calls. */
  async request<T>(
    store: StoreName,
    mode: IDBTransactionMode,
    act: (store: IDBObjectStore) => IDBRequest<T>,
  ): Promise<T> {
    try {
      return await this.attempt(store, mode, act);
    } catch {
      // Phones cut the connections of pages in the background: a fresh one tells whether that was all.
      this.connection = undefined;
      return this.attempt(store, mode, act);
    }
  }

  private async attempt<T>(
    name: StoreName,
    mode: IDBTransactionMode,
    act: (store: IDBObjectStore) => IDBRequest<T>,
  ): Promise<T> {
    this.connection ??= connect();
    const database = await this.connection;
    return new Promise((resolve, reject) => {
      const transaction = database.transaction(name, mode);
      const request = act(transaction.objectStore(name));
      transaction.oncomplete = () => resolve(request.result);
      transaction.onabort = () => reject(transaction.error);
      // Without this the page would have to live on for the transaction to end well.
      transaction.commit();
    });
  }
}

const connect = (): Promise<IDBDatabase> =>
  new Promise((resolve, reject) => {
    const request = indexedDB.open("storage", 1);
    request.onupgradeneeded = () => {
      for (const name of stores) request.result.createObjectStore(name);
    };
    request.onsuccess = () => {
      const database = request.result;
      // A newer version of the app may be waiting in another window.
      database.onversionchange = () => database.close();
      resolve(database);
    };
    request.onerror = () => reject(request.error);
  });
