import type { PreferencesPlugin } from "@capacitor/preferences";
import { array, nullable, parseJson, pipe, safeParse, string, tuple } from "valibot";
import type { ReportError } from "../base/report-error";
import type { PlatformTexts, TextChanges } from "./stored-texts";

/** A phone's own store. It handles one text at a time, in the order of the calls. */
export type TextPlugin = Pick<PreferencesPlugin, "keys" | "get" | "set" | "remove">;

/** `null` stands for a removed text, as JSON has no `undefined`. */
type ChangedText = [key: string, text: string | null];

const journal = "last_changes";
const journalSchema = pipe(string(), parseJson(), array(tuple([string(), nullable(string())])));

/**
 * Texts in a phone's own store. Changes that belong together are first written as one text, the journal: if the app
 * is killed before all are stored, the next start completes them.
 */
export class PluginTexts implements PlatformTexts {
  constructor(
    private readonly plugin: TextPlugin,
    private readonly reportError: ReportError,
  ) {}

  async load(): Promise<ReadonlyMap<string, string>> {
    const { keys } = await this.plugin.keys();
    const texts = new Map<string, string>();
    await Promise.all(
      keys.map(async (key) => {
        try {
          const { value } = await this.plugin.get({ key });
          if (value !== null) texts.set(key, value);
        } catch (error) {
          this.reportError(error, `The stored text ${key} is unreadable and counts as absent`);
        }
      }),
    );
    await this.finishLastChanges(texts);
    return texts;
  }

  async store(changes: TextChanges): Promise<void> {
    const texts = Array.from(changes, ([key, text = null]): ChangedText => [key, text]);
    // These calls don't wait for each other: what is written while the player leaves the app has to be sent at once.
    await Promise.all([
      this.storeText(journal, JSON.stringify(texts)),
      ...texts.map(([key, text]) => this.storeText(key, text)),
    ]);
  }

  private storeText(key: string, text: string | null): Promise<void> {
    return text === null ? this.plugin.remove({ key }) : this.plugin.set({ key, value: text });
  }

  private async finishLastChanges(texts: Map<string, string>): Promise<void> {
    const last = safeParse(journalSchema, texts.get(journal));
    texts.delete(journal);
    if (!last.success) return;
    for (const [key, text] of last.output) {
      if (texts.get(key) === (text ?? undefined)) continue;
      if (text === null) texts.delete(key);
      else texts.set(key, text);
      await this.storeText(key, text);
    }
  }
}
