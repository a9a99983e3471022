import type { PlatformTexts } from "../../src/storage/stored-texts";

/** Preferences as a phone holds them, filled and read by a test. */
export class MemoryTexts implements PlatformTexts {
  readonly texts: Map<string, string>;

  constructor(texts: Readonly<Record<string, string>> = {}) {
    this.texts = new Map(Object.entries(texts));
  }

  async keys(): Promise<{ keys: string[] }> {
    return { keys: [...this.texts.keys()] };
  }

  async get({ key }: { key: string }): Promise<{ value: string | null }> {
    return { value: this.texts.get(key) ?? null };
  }

  async set({ key, value }: { key: string; value: string }): Promise<void> {
    this.texts.set(key, value);
  }

  async remove({ key }: { key: string }): Promise<void> {
    this.texts.delete(key);
  }
}
