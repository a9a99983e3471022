import type { ReportError } from "../base/report-error";
import type { BrowserDatabase } from "./browser-database";
import type { PlatformTexts } from "./stored-texts";

interface Change {
  readonly key: string;
  /** Nothing where the text was removed. */
  readonly value?: string;
  readonly number: number;
}

const latestChange = "latest_change";

/**
 * Browsers keep the preferences in their local storage, which they bring to the disk many seconds later: one that
 * is killed loses what it held back. So the last change of each preference is noted in the quicker database too,
 * and the next start makes up from there for what the local storage hasn't seen.
 */
export class BrowserPreferences implements PlatformTexts {
  private latest = 0;
  private hasDatabase = false;

  constructor(
    private readonly localStorage: PlatformTexts,
    private readonly database: BrowserDatabase,
    private readonly reportError: ReportError,
  ) {}

  async keys(): Promise<{ keys: string[] }> {
    try {
      await this.catchUp();
      this.hasDatabase = true;
    } catch (error) {
      this.reportError(error, "Without the database a killed browser can lose preferences");
    }
    return this.localStorage.keys();
  }

  get(options: { key: string }): Promise<{ value: string | null }> {
    return this.localStorage.get(options);
  }

  set({ key, value }: { key: string; value: string }): Promise<void> {
    return this.change({ key, value, number: ++this.latest });
  }

  remove({ key }: { key: string }): Promise<void> {
    return this.change({ key, number: ++this.latest });
  }

  private async change(change: Change): Promise<void> {
    const isNoted =
      this.hasDatabase &&
      this.database.request("preferences", "readwrite", (changes) => changes.put(change, change.key));
    await Promise.all([this.store(change), isNoted]);
  }

  private async store({ key, value, number }: Change): Promise<void> {
    await Promise.all([
      value === undefined ? this.localStorage.remove({ key }) : this.localStorage.set({ key, value }),
      this.localStorage.set({ key: latestChange, value: String(number) }),
    ]);
  }

  private async catchUp(): Promise<void> {
    const stored = Number((await this.localStorage.get({ key: latestChange })).value);
    const changes: Change[] = await this.database.request("preferences", "readonly", (all) => all.getAll());
    changes.sort((a, b) => a.number - b.number);
    for (const change of changes) if (change.number > stored) await this.store(change);
    this.latest = Math.max(stored, changes.at(-1)?.number ?? 0);
  }
}
