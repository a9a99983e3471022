import type { BrowserDatabase } from "../storage/browser-database";
import type { PackStorage } from "./pack-files";

/** Packs in the browser's database, the only lasting storage for pages on plain http. */
export class BrowserPackStorage implements PackStorage {
  constructor(private readonly database: Pick<BrowserDatabase, "request">) {}

  async write(folder: string, archive: Uint8Array): Promise<void> {
    await this.database.request("packs", "readwrite", (packs) => {
      // Earlier versions stored each file of a pack separately.
      packs.delete(IDBKeyRange.bound(`${folder}/`, `${folder}/\uffff`));
      return packs.put(archive, folder);
    });
  }

  read(folder: string): Promise<Uint8Array<ArrayBuffer> | undefined> {
    return this.database.request("packs", "readonly", (packs) => packs.get(folder));
  }
}
