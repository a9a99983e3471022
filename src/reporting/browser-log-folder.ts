import type { Clock } from "../base/clock";
import type { BrowserDatabase } from "../storage/browser-database";
import { LogFolder } from "./log-folder";

type PieceKey = [name: string, time: number, length: number];

interface Piece {
  readonly name: string;
  readonly text: string;
}

/**
 * Log files in the browser's database, stored in pieces, so that neither long files nor other windows slow down
 * appending.
 */
export class BrowserLogFolder extends LogFolder {
  constructor(
    private readonly database: Pick<BrowserDatabase, "request">,
    private readonly clock: Clock,
  ) {
    super();
  }

  protected async read(): Promise<ReadonlyMap<string, string>> {
    const pieces: Piece[] = (await this.database.request("log", "readonly", (log) => log.getAll())) ?? [];
    const files = new Map<string, string>();
    for (const { name, text } of pieces) files.set(name, (files.get(name) ?? "") + text);
    return files;
  }

  protected async measure(): Promise<Map<string, number>> {
    const keys = await this.database.request("log", "readonly", (log) => log.getAllKeys());
    const lengths = new Map<string, number>();
    for (const [name, , length] of (keys ?? []) as PieceKey[]) {
      lengths.set(name, (lengths.get(name) ?? 0) + length);
    }
    return lengths;
  }

  protected async write(name: string, text: string): Promise<void> {
    const key: PieceKey = [name, this.clock.now(), text.length];
    await this.database.request("log", "readwrite", (log) => log.put({ name, text } satisfies Piece, key));
  }

  protected async remove(name: string): Promise<void> {
    // In IndexedDB's key order, arrays come after all numbers.
    await this.database.request("log", "readwrite", (log) =>
      log.delete(IDBKeyRange.bound([name], [name, []])),
    );
  }
}
