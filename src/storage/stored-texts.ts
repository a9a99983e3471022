import type { PreferencesPlugin } from "@capacitor/preferences";
import type { ReportError } from "../base/report-error";

/** A platform's store of texts by name. */
export type PlatformTexts = Pick<PreferencesPlugin, "keys" | "get" | "set" | "remove">;

/**
 * The texts of one platform store: read in bulk once, kept in memory, written through in the order of the calls.
 * A run that can't reach them goes on from memory alone, so that nothing unread is overwritten.
 */
export class StoredTexts {
  readonly loaded: Promise<void>;
  private readonly texts = new Map<string, string>();
  private isWritable = false;

  constructor(
    private readonly platform: PlatformTexts,
    private readonly reportError: ReportError,
  ) {
    this.loaded = this.load();
  }

  get(name: string): string | undefined {
    return this.texts.get(name);
  }

  /** Tells whether the platform has stored the text; memory holds it in any case. */
  set(name: string, text: string): Promise<boolean> {
    this.texts.set(name, text);
    return this.writeThrough(name, () => this.platform.set({ key: name, value: text }));
  }

  remove(name: string): Promise<boolean> {
    this.texts.delete(name);
    return this.writeThrough(name, () => this.platform.remove({ key: name }));
  }

  private async load(): Promise<void> {
    try {
      const { keys } = await this.platform.keys();
      await Promise.all(keys.map((name) => this.loadText(name)));
      this.isWritable = true;
    } catch (error) {
      this.reportError(error, "The stored preferences can't be reached; this run keeps its own in memory");
    }
  }

  private async loadText(name: string): Promise<void> {
    try {
      const { value } = await this.platform.get({ key: name });
      if (value !== null) this.texts.set(name, value);
    } catch (error) {
      this.reportError(error, `The stored preference ${name} is unreadable and counts as absent`);
    }
  }

  // Nothing waits for an earlier write: the platform keeps the order, and a write that is made while the page
  // is being hidden has to leave at once.
  private async writeThrough(name: string, write: () => Promise<void>): Promise<boolean> {
    if (!this.isWritable) return false;
    try {
      await write();
      return true;
    } catch (error) {
      this.reportError(error, `The preference ${name} could not be stored`);
      return false;
    }
  }
}
