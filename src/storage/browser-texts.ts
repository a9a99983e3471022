import { type Clock, pause } from "../base/clock";
import type { ReportError } from "../base/report-error";
import type { BrowserDatabase } from "./browser-database";
import type { PlatformTexts, TextChanges } from "./stored-texts";

/** A text as stored in the database. */
interface CopiedText {
  readonly key: string;
  /** `undefined` if the text was removed. */
  readonly value?: string;
  /** The number of the last change. Later changes have higher numbers, whichever window they come from. */
  readonly number: number;
}

/** The Preferences plugin's prefix, so that it finds the same texts. */
const prefix = "CapacitorStorage.";
const latestChange = `${prefix}latest_change`;

/** In milliseconds. A database that hangs must not keep the player from the game. */
const timeout = 3000;

/** Changes made without access to the database count as older than anything that may be stored there. */
const tinyStep = 0.001;

/**
 * Texts in the browser's local storage. It accepts them at once, even from a page that is being closed, but writes
 * them to disk many seconds later, one by one: a killed browser loses what wasn't written yet. So the database keeps
 * a copy, where each change is stored as a whole. At the next start the newer of the two replaces the other. While
 * the local storage is full, the database is used alone.
 */
export class BrowserTexts implements PlatformTexts {
  /** The number of the latest change that this window knows of. */
  private latest = 0;
  /** The change number that this window last saw in the local storage. `undefined` until its texts have loaded. */
  private seen: number | undefined;
  /** Changes that didn't fit into the local storage. */
  private refused: TextChanges = new Map();
  private hasDatabase = false;
  private readonly opened: Promise<void>;

  constructor(
    private readonly window: Pick<Window, "localStorage">,
    private readonly database: Pick<BrowserDatabase, "ask" | "request">,
    private readonly clock: Clock,
    private readonly reload: () => void,
    private readonly reportError: ReportError,
  ) {
    this.opened = this.open();
  }

  async load(): Promise<ReadonlyMap<string, string>> {
    await this.opened;
    const texts = this.storedTexts();
    for (const [key, value] of this.refused) {
      if (value === undefined) texts.delete(key);
      else texts.set(key, value);
    }
    return texts;
  }

  async store(changes: TextChanges): Promise<void> {
    if (this.isOutdated()) {
      this.reload();
      return;
    }
    // Storing the same text again would make other windows reload for nothing.
    const { localStorage } = this.window;
    const news = new Map(
      [...changes].filter(
        ([key, value]) => this.refused.has(key) || localStorage.getItem(prefix + key) !== (value ?? null),
      ),
    );
    if (news.size === 0) return;
    this.latest = this.hasDatabase ? Math.max(this.latest + 1, this.clock.now()) : this.latest + tinyStep;
    const isCopied = this.hasDatabase && this.copy(news, this.latest);
    const isKept = this.keep(new Map([...this.refused, ...news]), this.latest);
    this.seen = this.storedNumber();
    if (!isKept && !(await isCopied)) throw new Error("The browser's storage is full");
  }

  /**
   * Whether another window has stored something since this one last did. This window's texts are outdated then, and
   * must not be stored any more.
   */
  isOutdated(): boolean {
    return this.seen !== undefined && this.seen !== this.storedNumber();
  }

  private storedTexts(): Map<string, string> {
    const { localStorage } = this.window;
    const names = Array.from({ length: localStorage.length }, (_, index) => localStorage.key(index) ?? "");
    return new Map(
      names
        .filter((name) => name.startsWith(prefix) && name !== latestChange)
        .map((name) => [name.slice(prefix.length), localStorage.getItem(name) ?? ""]),
    );
  }

  private storedNumber(): number {
    return Number(this.window.localStorage.getItem(latestChange)) || 0;
  }

  /** Returns whether the local storage has accepted the changes. If not, it is left as it was. */
  private keep(changes: TextChanges, number: number): boolean {
    const { localStorage } = this.window;
    const latest = this.storedNumber();
    // Undone in reverse order, each step has enough room.
    const before = [...changes.keys()]
      .reverse()
      .map((key) => [key, localStorage.getItem(prefix + key) ?? undefined] as const);
    const isKept = this.write(changes, number);
    this.refused = isKept ? new Map() : changes;
    // Changes that only the database has accepted must make other windows reload, and win at the next start.
    if (!isKept) this.write(new Map(before), this.hasDatabase ? latest - tinyStep : latest);
    return isKept;
  }

  private write(changes: TextChanges, number: number): boolean {
    const { localStorage } = this.window;
    try {
      // If the browser is killed before this number is back, the incomplete changes don't count.
      localStorage.removeItem(latestChange);
      for (const [key, value] of changes) {
        if (value === undefined) localStorage.removeItem(prefix + key);
        else localStorage.setItem(prefix + key, value);
      }
      localStorage.setItem(latestChange, String(number));
      return true;
    } catch (error) {
      if (this.refused.size === 0)
        this.reportError(error, "The local storage is full: the database is used alone");
      return false;
    }
  }

  /** Returns whether the database has accepted the changes. */
  private async copy(changes: TextChanges, number: number): Promise<boolean> {
    const texts = Array.from(changes, ([key, value]): CopiedText => ({ key, value, number }));
    try {
      await this.database.request("changes", "readwrite", (copies) =>
        texts.map((text) => copies.put(text, text.key)).at(-1),
      );
      return true;
    } catch (error) {
      this.goOnAlone(error);
      return false;
    }
  }

  private async open(): Promise<void> {
    const late = pause(this.clock, timeout).then(() => {
      throw new Error("The database doesn't answer in time");
    });
    await Promise.race([this.compare(), late]).catch((error) => this.goOnAlone(error));
    this.seen = this.storedNumber();
    this.latest = Math.max(this.latest, this.seen);
  }

  /** The database may answer long after the game has started. */
  private async compare(): Promise<void> {
    const copies: CopiedText[] =
      (await this.database.ask("changes", "readonly", (texts) => texts.getAll())) ?? [];
    const copied = new Map(copies.map(({ key, value }) => [key, value]));
    const stored = this.storedTexts();
    const copiedNumber = Math.max(0, ...copies.map(({ number }) => number));
    this.latest = Math.max(this.latest, copiedNumber);
    if (copiedNumber > this.storedNumber()) {
      this.keep(changesBetween(stored, copied), copiedNumber);
      // The game has started with outdated texts, whether these fitted or not.
      if (this.seen !== undefined) this.seen = Number.NaN;
    } else void this.copy(changesBetween(copied, stored), this.storedNumber());
    this.hasDatabase = true;
    if (this.isOutdated()) this.reload();
  }

  private goOnAlone(error: unknown): void {
    this.hasDatabase = false;
    this.reportError(error, "Without the database a killed browser can lose what was stored last");
  }
}

/** The changes that turn one set of texts into the other. */
const changesBetween = (from: TextChanges, to: TextChanges): TextChanges =>
  new Map(
    [...new Set([...from.keys(), ...to.keys()])]
      .filter((key) => from.get(key) !== to.get(key))
      .map((key) => [key, to.get(key)]),
  );
