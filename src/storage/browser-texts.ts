import type { Clock } from "../base/clock";
import type { ReportError } from "../base/report-error";
import type { BrowserDatabase } from "./browser-database";
import type { PlatformTexts } from "./stored-texts";

interface Change {
  readonly key: string;
  /** Nothing where the text was removed. */
  readonly value?: string;
  /** Later changes have higher numbers, whichever window they come from. */
  readonly number: number;
}

const latestChange = "latest_change";

/**
 * Texts in the browser's local storage. It takes them at once, even from a page that is being closed, but brings
 * them to the disk many seconds later: a browser that is killed loses what it held back. So the last change of each
 * text is noted in the database too, and the next start makes up from there for what the local storage has missed.
 */
export class BrowserTexts implements PlatformTexts {
  private latest = 0;
  private hasDatabase = false;
  private readonly caughtUp: Promise<void>;

  constructor(
    private readonly localStorage: PlatformTexts,
    private readonly database: BrowserDatabase,
    private readonly clock: Clock,
    private readonly reportError: ReportError,
  ) {
    this.caughtUp = this.catchUp();
  }

  async keys(): Promise<{ keys: string[] }> {
    await this.caughtUp;
    return this.localStorage.keys();
  }

  async get(options: { key: string }): Promise<{ value: string | null }> {
    await this.caughtUp;
    return this.localStorage.get(options);
  }

  set({ key, value }: { key: string; value: string }): Promise<void> {
    return this.change({ key, value, number: this.nextNumber() });
  }

  remove({ key }: { key: string }): Promise<void> {
    return this.change({ key, number: this.nextNumber() });
  }

  /** Whether another window has stored something since this one last did. */
  async isOvertaken(): Promise<boolean> {
    await this.caughtUp;
    const { latest } = this;
    return this.hasDatabase && (await this.storedNumber()) !== latest;
  }

  private nextNumber(): number {
    this.latest = Math.max(this.latest + 1, this.clock.now());
    return this.latest;
  }

  private change(change: Change): Promise<void> {
    if (this.hasDatabase) {
      this.database
        .request("changes", "readwrite", (changes) => changes.put(change, change.key))
        .catch((error) => this.reportError(error, `The change of ${change.key} could not be noted`));
    }
    return this.store(change);
  }

  private async store({ key, value, number }: Change): Promise<void> {
    await Promise.all([
      value === undefined ? this.localStorage.remove({ key }) : this.localStorage.set({ key, value }),
      this.localStorage.set({ key: latestChange, value: String(number) }),
    ]);
  }

  private async storedNumber(): Promise<number> {
    return Number((await this.localStorage.get({ key: latestChange })).value);
  }

  private async catchUp(): Promise<void> {
    try {
      const stored = await this.storedNumber();
      const changes: Change[] = await this.database.request("changes", "readonly", (all) => all.getAll());
      changes.sort((a, b) => a.number - b.number);
      for (const change of changes) if (change.number > stored) await this.store(change);
      this.latest = Math.max(stored, changes.at(-1)?.number ?? 0);
      this.hasDatabase = true;
    } catch (error) {
      this.reportError(error, "Without the database a killed browser can lose what was stored last");
    }
  }
}
