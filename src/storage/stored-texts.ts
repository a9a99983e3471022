import type { ReportError } from "../base/report-error";

/** New texts by name; `undefined` for a removed text. */
export type TextChanges = ReadonlyMap<string, string | undefined>;

/** A platform's store of texts by name. */
export interface PlatformTexts {
  load(): Promise<ReadonlyMap<string, string>>;
  /** Stores all of the changes, or none if the app is killed meanwhile. Later calls take effect later. */
  store(changes: TextChanges): Promise<void>;
}

/**
 * The texts of one platform store: loaded once, and kept in memory. All changes of one synchronous step are stored
 * together. If the store can't be read, the run uses memory alone, so that no stored text is overwritten unread.
 */
export class StoredTexts {
  readonly loaded: Promise<void>;
  private readonly texts = new Map<string, string>();
  private readonly changed = new Set<string>();
  private nextWrite: Promise<boolean> | undefined;
  private isWritable = false;

  constructor(
    private readonly platform: PlatformTexts,
    private readonly endOfStep: () => Promise<void>,
    private readonly reportError: ReportError,
  ) {
    this.loaded = this.load();
  }

  get(name: string): string | undefined {
    return this.texts.get(name);
  }

  /** Resolves to whether the platform has stored the text; memory has it in any case. */
  set(name: string, text: string): Promise<boolean> {
    this.texts.set(name, text);
    return this.store(name);
  }

  remove(name: string): Promise<boolean> {
    this.texts.delete(name);
    return this.store(name);
  }

  private store(name: string): Promise<boolean> {
    this.changed.add(name);
    this.nextWrite ??= this.writeTogether();
    return this.nextWrite;
  }

  private async writeTogether(): Promise<boolean> {
    await this.endOfStep();
    this.nextWrite = undefined;
    if (!this.isWritable) return false;
    const names = [...this.changed];
    this.changed.clear();
    try {
      await this.platform.store(new Map(names.map((name) => [name, this.texts.get(name)])));
      return true;
    } catch (error) {
      for (const name of names) this.changed.add(name);
      this.reportError(error, `${names.join()} could not be stored; the next write will include them`);
      return false;
    }
  }

  private async load(): Promise<void> {
    try {
      for (const [name, text] of await this.platform.load()) this.texts.set(name, text);
      this.isWritable = true;
    } catch (error) {
      this.reportError(error, "The stored texts can't be reached; this run keeps its own in memory");
    }
  }
}
