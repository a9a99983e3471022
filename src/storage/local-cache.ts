import { parseObject } from "../base/parse-object";
import type { ReportError } from "../base/report-error";

/** Where files lie. */
export interface TextFiles {
  /** Gives nothing where there is no such file, and rejects when it can't be read. */
  read(name: string): Promise<string | undefined>;
  /** Replaces the file. Killed on the way, it may leave half a file behind. */
  write(name: string, text: string): Promise<void>;
}

const mainFile = "local_cache";
const backupFile = "local_cache.bak";

/**
 * Named values in memory, mirrored to a main file and then to its backup. The backup is only touched while the
 * main file is whole: a run that is killed at any moment leaves a whole file behind.
 */
export class LocalCache {
  readonly initStorage: Promise<void>;
  private readonly values = new Map<string, unknown>();
  private isWritable = false;
  private isChanged = false;
  private queue = Promise.resolve();

  constructor(
    private readonly files: TextFiles,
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
    this.changed();
  }

  remove(name: string): void {
    this.values.delete(name);
    this.changed();
  }

  /** Done when everything written so far lies in the files. Changes get there by themselves too. */
  flush(): Promise<void> {
    this.queue = this.queue.then(() => this.writeFiles());
    return this.queue;
  }

  private changed(): void {
    this.isChanged = true;
    // What else the running code changes goes into the same write.
    queueMicrotask(() => this.flush());
  }

  private async writeFiles(): Promise<void> {
    if (!this.isChanged || !this.isWritable) return;
    this.isChanged = false;
    const text = JSON.stringify(Object.fromEntries(this.values));
    try {
      await this.files.write(mainFile, text);
      await this.files.write(backupFile, text);
    } catch (error) {
      this.isChanged = true;
      this.reportError(error, "The local cache could not be written; the next change tries again");
    }
  }

  private async load(): Promise<void> {
    try {
      const whole = await this.valuesOf(mainFile).catch((error) => this.reportError(error, mainFile));
      const values = whole ?? (await this.valuesOf(backupFile)) ?? {};
      for (const [name, value] of Object.entries(values)) this.values.set(name, value);
      this.isWritable = true;
      if (!whole) this.changed();
    } catch (error) {
      // Nothing unread is overwritten: this run keeps its values in memory.
      this.reportError(error, "The local cache can't be reached");
    }
  }

  /** Nothing where the file is missing, empty or damaged. */
  private async valuesOf(file: string): Promise<Record<string, unknown> | undefined> {
    const text = await this.files.read(file);
    if (!text) return undefined;
    try {
      return parseObject(text);
    } catch (error) {
      this.reportError(error, `${file} is damaged`);
      return undefined;
    }
  }
}
