import type { PlatformTexts, TextChanges } from "../../src/storage/stored-texts";

/** A phone's stored texts, filled and read by a test. */
export class MemoryTexts implements PlatformTexts {
  readonly texts: Map<string, string>;

  constructor(texts: Readonly<Record<string, string>> = {}) {
    this.texts = new Map(Object.entries(texts));
  }

  async load(): Promise<ReadonlyMap<string, string>> {
    // What an earlier run is about to store gets there first.
    await new Promise((resolve) => setImmediate(resolve));
    return this.texts;
  }

  async store(changes: TextChanges): Promise<void> {
    for (const [name, text] of changes) {
      if (text === undefined) this.texts.delete(name);
      else this.texts.set(name, text);
    }
  }
}
