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

type TextChange = readonly [key: string, value?: string];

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
 * other.
 */
export class BrowserTexts implements PlatformTexts {
  /** The number of the last change that this window knows of. */
  private latest: number | undefined;
  private hasDatabase = false;
  private readonly opened: Promise<void>;

  constructor(
    private readonly window: Pick<Window, "localStorage">,
    private readonly database: Pick<BrowserDatabase, "request">,
    private readonly clock: Clock,
    private readonly startAfresh: () => void,
    private readonly reportError: ReportError,
  ) {
    this.opened = this.open();
  }

  async load(): Promise<ReadonlyMap<string, string>> {
    await this.opened;
    return this.storedTexts();
  }

  async store(changes: TextChanges): Promise<void> {
    if (this.isOutdated()) {
      this.startAfresh();
      return;
    }
    // Storing the same again would make other windows start afresh for nothing.
    const { localStorage } = this.window;
    const news = [...changes].filter(
      ([key, value]) => localStorage.getItem(prefix + key) !== (value ?? null),
    );
    if (news.length === 0) return;
    const latest = this.latest ?? 0;
    this.latest = this.hasDatabase ? Math.max(latest + 1, this.clock.now()) : latest + tinyStep;
    if (this.hasDatabase) this.copy(news, this.latest);
    this.keep(news, this.latest);
  }

  /**
   * Whether another window has stored something since this one last did. What this one remembers is old then:
   * nothing of it may be stored any more.
   */
  isOutdated(): boolean {
    return this.latest !== undefined && this.latest !== this.storedNumber();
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

  private keep(changes: Iterable<TextChange>, number: number): void {
    const { localStorage } = this.window;
    // Killed before it is back, half of the changes count for nothing.
    localStorage.removeItem(latestChange);
    for (const [key, value] of changes) {
      if (value === undefined) localStorage.removeItem(prefix + key);
      else localStorage.setItem(prefix + key, value);
    }
    localStorage.setItem(latestChange, String(number));
  }

  private copy(changes: Iterable<TextChange>, number: number): void {
    const texts = Array.from(changes, ([key, value]): CopiedText => ({ key, value, number }));
    this.database
      .request("changes", "readwrite", (copies) => texts.map((text) => copies.put(text, text.key)).at(-1))
      .catch((error) => this.goOnAlone(error));
  }

  private async open(): Promise<void> {
    const late = pause(this.clock, patience).then(() => {
      throw new Error("The database doesn't answer in time");
    });
    await Promise.race([this.compare(), late]).catch((error) => this.goOnAlone(error));
    this.latest = this.storedNumber();
  }

  /** The answer may come when the game has long begun. */
  private async compare(): Promise<void> {
    const copies: CopiedText[] =
      (await this.database.request("changes", "readonly", (texts) => texts.getAll())) ?? [];
    const copied = new Map(copies.map(({ key, value }) => [key, value]));
    const stored = this.storedTexts();
    const copiedNumber = Math.max(0, ...copies.map(({ number }) => number));
    if (copiedNumber > this.storedNumber()) this.keep(changesBetween(stored, copied), copiedNumber);
    else this.copy(changesBetween(copied, stored), this.storedNumber());
    this.hasDatabase = true;
    if (this.isOutdated()) this.startAfresh();
  }

  private goOnAlone(error: unknown): void {
    this.hasDatabase = false;
    this.reportError(error, "Without the database a killed browser can lose what was stored last");
  }
}

/** What turns one set of texts into the other. */
const changesBetween = (from: TextChanges, to: TextChanges): TextChange[] =>
  [...new Set([...from.keys(), ...to.keys()])]
    .filter((key) => from.get(key) !== to.get(key))
    .map((key) => [key, to.get(key)]);
