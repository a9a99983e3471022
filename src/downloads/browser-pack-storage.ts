import type { BrowserDatabase } from "../storage/browser-database";
import type { PackStorage } from "./pack-files";

/** Packs in the browser's database. Pages on plain http have no other place that lasts. */
export class BrowserPackStorage implements PackStorage {
  constructor(private readonly database: Pick<BrowserDatabase, "request">) {}

  async write(folder: string, archive: Uint8Array): Promise<void> {
    await this.database.request("packs", "readwrite", (packs) => {
      // Earlier versions have kept a pack's files one by one.
      packs.delete(IDBKeyRange.bound(`${folder}/`, `${folder}/\uffff`));
      return packs.put(archive, folder);
    });
  }

  read(folder: string): Promise<Uint8Array<ArrayBuffer> | undefined> {
    return this.database.request("packs", "readonly", (packs) => packs.get(folder));
  }
}
