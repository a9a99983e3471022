import type { BrowserDatabase } from "../storage/browser-database";
import { PackFiles, toBlob } from "./pack-files";

/** Files in the browser's database, by their paths. Pages on plain http have no other place that lasts. */
export class BrowserPackFiles extends PackFiles {
  constructor(private readonly database: Pick<BrowserDatabase, "request">) {
    super();
  }

  async write(folder: string, files: ReadonlyMap<string, Uint8Array>): Promise<void> {
    await this.database.request("packs", "readwrite", (packs) => {
      packs.delete(IDBKeyRange.bound(`${folder}/`, `${folder}/\uffff`));
      return [...files].map(([path, bytes]) => packs.put(bytes, `${folder}/${path}`)).at(-1);
    });
  }

  async read(path: string): Promise<Blob | undefined> {
    const bytes: BlobPart | undefined = await this.database.request("packs", "readonly", (packs) =>
      packs.get(path),
    );
    return bytes ? toBlob(path, bytes) : undefined;
  }
}
