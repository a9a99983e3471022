import { parseObject } from "../base/parse-object";
import type { ReportError } from "../base/report-error";
import type { StoredTexts } from "./stored-texts";

const mainText = "local_cache";
const backupText = "local_cache.bak";

/** Named values in memory, stored as one text, with a backup in case it gets damaged. */
export class LocalCache {
  readonly initStorage: Promise<void>;
  private readonly values = new Map<string, unknown>();

  constructor(
    private readonly texts: StoredTexts,
    private readonly reportError: ReportError,
  ) {
    this.initStorage = this.load();
  }

  read(name: string): unknown {
    return this.values.get(name);
  }

  /** The value must be plain JSON. */
  write(name: string, value: unknown): void {
    this.values.set(name, value);
    this.store();
  }

  remove(name: string): void {
    this.values.delete(name);
    this.store();
  }

  private store(): void {
    const text = JSON.stringify(Object.fromEntries(this.values));
    void this.texts.set(mainText, text);
    void this.texts.set(backupText, text);
  }

  private async load(): Promise<void> {
    await this.texts.loaded;
    const whole = this.valuesOf(mainText);
    const values = whole ?? this.valuesOf(backupText) ?? {};
    for (const [name, value] of Object.entries(values)) this.values.set(name, value);
    if (!whole) this.store();
  }

  /** Returns `undefined` if the text is missing, empty or damaged. */
  private valuesOf(name: string): Record<string, unknown> | undefined {
    const text = this.texts.get(name);
    if (!text) return undefined;
    try {
      return parseObject(text);
    } catch (error) {
      this.reportError(error, `${name} is damaged`);
      return undefined;
    }
  }
}
