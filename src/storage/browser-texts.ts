import { type Clock, pause } from "../base/clock";
import type { ReportError } from "../base/report-error";
import type { BrowserDatabase } from "./browser-database";
import type { PlatformTexts, TextChanges } from "./stored-texts";

/** A text as the database holds it. */
interface CopiedText {
  readonly key: string;
  /** Nothing where the text was removed. */
  readonly value?: string;
  /** That of the last change. Later ones have higher numbers, whichever window they come from. */
  readonly number: number;
}

/** The Preferences plugin's own, so that it finds the same texts. */
const prefix = "CapacitorStorage.";
const latestChange = `${prefix}latest_change`;

/** In milliseconds. A database that hangs must not keep the player from the game. */
const patience = 3000;

/** What a run changes that can't see the database counts as older than anything that may lie there. */
const tinyStep = 0.001;

/**
 * Texts in the browser's local storage. It takes them at once, even from a page that is being closed, but brings
 * them to the disk many seconds later, and one by one: a browser that is killed loses what it held back. So the
 * database holds a copy, in which each change arrives as a whole. At the next start the newer of the two replaces the
 * other. While the local storage is full, the database serves alone.
 */
export class BrowserTexts implements PlatformTexts {
  /** The number of the last change that this window knows of. */
  private latest = 0;
  /** The number that it has left in the local storage. Nothing until its texts have loaded. */
  private seen: number | undefined;
  /** What the local storage had no room for. */
  private refused: TextChanges = new Map();
  private hasDatabase = false;
  private readonly opened: Promise<void>;

  constructor(
    private readonly window: Pick<Window, "localStorage">,
    private readonly database: Pick<BrowserDatabase, "ask" | "request">,
    private readonly clock: Clock,
    private readonly startAfresh: () => void,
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
      this.startAfresh();
      return;
    }
    // Storing the same again would make other windows start afresh for nothing.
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
    if (!isKept && !(await isCopied)) throw new Error("There is no room in the browser");
  }

  /**
   * Whether another window has stored something since this one last did. What this one remembers is old then:
   * nothing of it may be stored any more.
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

  /** Answers whether the local storage has taken them. Otherwise it is left as it was. */
  private keep(changes: TextChanges, number: number): boolean {
    const { localStorage } = this.window;
    const latest = this.storedNumber();
    // Backwards, there is room for each step.
    const before = [...changes.keys()]
      .reverse()
      .map((key) => [key, localStorage.getItem(prefix + key) ?? undefined] as const);
    const isKept = this.write(changes, number);
    this.refused = isKept ? new Map() : changes;
    // What the database alone has taken is news for other windows too, and has to win at the next start.
    if (!isKept) this.write(new Map(before), this.hasDatabase ? latest - tinyStep : latest);
    return isKept;
  }

  private write(changes: TextChanges, number: number): boolean {
    const { localStorage } = this.window;
    try {
      // Killed before it is back, half of the changes count for nothing.
      localStorage.removeItem(latestChange);
      for (const [key, value] of changes) {
        if (value === undefined) localStorage.removeItem(prefix + key);
        else localStorage.setItem(prefix + key, value);
      }
      localStorage.setItem(latestChange, String(number));
      return true;
    } catch (error) {
      if (this.refused.size === 0)
        this.reportError(error, "The local storage is full: the database serves alone");
      return false;
    }
  }

  /** Answers whether the database has taken them. */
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
    const late = pause(this.clock, patience).then(() => {
      throw new Error("The database doesn't answer in time");
    });
    await Promise.race([this.compare(), late]).catch((error) => this.goOnAlone(error));
    this.seen = this.storedNumber();
    this.latest = Math.max(this.latest, this.seen);
  }

  /** The answer may come when the game has long begun. */
  private async compare(): Promise<void> {
    const copies: CopiedText[] =
      (await this.database.ask("changes", "readonly", (texts) => texts.getAll())) ?? [];
    const copied = new Map(copies.map(({ key, value }) => [key, value]));
    const stored = this.storedTexts();
    const copiedNumber = Math.max(0, ...copies.map(({ number }) => number));
    this.latest = Math.max(this.latest, copiedNumber);
    if (copiedNumber > this.storedNumber()) {
      this.keep(changesBetween(stored, copied), copiedNumber);
      // What the game has begun with is old, whether there was room for this or not.
      if (this.seen !== undefined) this.seen = Number.NaN;
    } else void this.copy(changesBetween(copied, stored), this.storedNumber());
    this.hasDatabase = true;
    if (this.isOutdated()) this.startAfresh();
  }

  private goOnAlone(error: unknown): void {
    this.hasDatabase = false;
    this.reportError(error, "Without the database a killed browser can lose what was stored last");
  }
}

/** What turns one set of texts into the other. */
const changesBetween = (from: TextChanges, to: TextChanges): TextChanges =>
  new Map(
    [...new Set([...from.keys(), ...to.keys()])]
      .filter((key) => from.get(key) !== to.get(key))
      .map((key) => [key, to.get(key)]),
  );
