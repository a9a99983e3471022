import type { PlatformTexts, TextChanges } from "../../src/storage/stored-texts";

/** A phone's stored texts in memory, which tests can write and read. */
export class MemoryTexts implements PlatformTexts {
  readonly texts: Map<string, string>;

  constructor(texts: Readonly<Record<string, string>> = {}) {
    this.texts = new Map(Object.entries(texts));
  }

  async load(): Promise<ReadonlyMap<string, string>> {
    // Changes that an earlier run is still storing arrive first.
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
