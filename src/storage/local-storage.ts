import { parse } from "valibot";
import type { ReportError } from "../base/report-error";
import type { LocalCache } from "./local-cache";
import type { StoredKey } from "./stored-key";

/**
 * Typed values in the local cache, not the browser's `localStorage`: the player's coins and props, which need the
 * cache's backup. Nearly everything else is in the preferences (`SharedPreferenceHelper`). Every operation waits
 * until the cache has loaded.
 */
export class LocalStorage {
  constructor(
    private readonly cache: LocalCache,
    private readonly reportError: ReportError,
  ) {}

  async read<T, Absent>(key: StoredKey<T, Absent>): Promise<T | Absent> {
    await this.cache.initStorage;
    const value = this.cache.read(key.name);
    if (value === undefined) return key.absent;
    try {
      return parse(key.schema, value);
    } catch (error) {
      this.reportError(error, `${key.name} in the local cache is unreadable and counts as absent`);
      return key.absent;
    }
  }

  /** Resolves when reads return the new value; it is stored on the device later. */
  async write<T>(key: StoredKey<T, unknown>, value: NoInfer<T>): Promise<void> {
    const plain = JSON.parse(JSON.stringify(value));
    await this.cache.initStorage;
    this.cache.write(key.name, plain);
  }

  async remove(key: StoredKey<unknown, unknown>): Promise<void> {
    await this.cache.initStorage;
    this.cache.remove(key.name);
  }
}
