import { type Clock, pause } from "../base/clock";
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

/** The Preferences plugin's own, so that it finds the same texts. */
const prefix = "CapacitorStorage.";
const latestChange = `${prefix}latest_change`;

/** In milliseconds. A database that hangs must not keep the player from the game. */
const patience = 3000;

/**
 * Texts in the browser's local storage. It takes them at once, even from a page that is being closed, but brings
 * them to the disk many seconds later: a browser that is killed loses what it held back. So the last change of each
 * text is noted in the database too, and the next start makes up from there for what the local storage has missed.
 */
export class BrowserTexts implements PlatformTexts {
  /** The number of the last change that this window knows of. */
  private latest: number | undefined;
  private hasDatabase = false;
  private readonly caughtUp: Promise<void>;

  constructor(
    private readonly window: Pick<Window, "localStorage">,
    private readonly database: Pick<BrowserDatabase, "request">,
    private readonly clock: Clock,
    private readonly startAfresh: () => void,
    private readonly reportError: ReportError,
  ) {
    this.caughtUp = this.catchUp();
  }

  async keys(): Promise<{ keys: string[] }> {
    await this.caughtUp;
    const { localStorage } = this.window;
    const names = Array.from({ length: localStorage.length }, (_, index) => localStorage.key(index) ?? "");
    return {
      keys: names.filter((name) => name.startsWith(prefix)).map((name) => name.slice(prefix.length)),
    };
  }

  async get({ key }: { key: string }): Promise<{ value: string | null }> {
    await this.caughtUp;
    return { value: this.window.localStorage.getItem(prefix + key) };
  }

  async set({ key, value }: { key: string; value: string }): Promise<void> {
    this.change(key, value);
  }

  async remove({ key }: { key: string }): Promise<void> {
    this.change(key);
  }

  /**
   * Whether another window has stored something since this one last did. What this one remembers is old then:
   * nothing of it may be stored any more.
   */
  isOutdated(): boolean {
    return this.latest !== undefined && this.latest !== this.storedNumber();
  }

  private change(key: string, value?: string): void {
    if (this.isOutdated()) {
      this.startAfresh();
      return;
    }
    // Storing it again would make other windows start afresh for nothing.
    if (this.window.localStorage.getItem(prefix + key) === (value ?? null)) return;
    const change: Change = { key, value, number: Math.max((this.latest ?? 0) + 1, this.clock.now()) };
    if (this.hasDatabase) {
      this.database
        .request("changes", "readwrite", (changes) => changes.put(change, key))
        .catch((error) => this.reportError(error, `The change of ${key} could not be noted`));
    }
    this.store(change);
    this.latest = change.number;
  }

  private store({ key, value, number }: Change): void {
    const { localStorage } = this.window;
    if (value === undefined) localStorage.removeItem(prefix + key);
    else localStorage.setItem(prefix + key, value);
    localStorage.setItem(latestChange, String(number));
  }

  private storedNumber(): number {
    return Number(this.window.localStorage.getItem(latestChange)) || 0;
  }

  private async catchUp(): Promise<void> {
    try {
      const noted: Promise<Change[]> = this.database.request("changes", "readonly", (all) => all.getAll());
      const changes = await Promise.race([noted, pause(this.clock, patience)]);
      if (!changes) throw new Error("The database doesn't answer");
      const stored = this.storedNumber();
      changes.sort((a, b) => a.number - b.number);
      for (const change of changes) if (change.number > stored) this.store(change);
      this.hasDatabase = true;
    } catch (error) {
      this.reportError(error, "Without the database a killed browser can lose what was stored last");
    }
    this.latest = this.storedNumber();
  }
}
