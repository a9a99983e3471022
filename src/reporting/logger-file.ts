import { DateTimeUtils } from "../base/calendar";
import { type Clock, pause } from "../base/clock";
import type { LogFolder } from "./log-folder";

interface FileRecord {
  readonly time: number;
  readonly describe: () => string;
}

/** In milliseconds: what an app that is killed may leave out. */
const delay = 5000;
/** Of what waits to be written, the latest records stay: a browser's database can hang for a whole run. */
const capacity = 1000;

/** All that most of the code knows of the log file. */
export type FileLog = Pick<LoggerFile, "log">;

/** What testers send to the makers: errors, and how games stood after each move, in a file a day. */
export class LoggerFile {
  private records: FileRecord[] = [];
  private isWriting = false;
  private folder: Promise<LogFolder> | undefined;

  constructor(
    private readonly clock: Clock,
    private readonly getLogFolder: () => Promise<LogFolder>,
  ) {}

  /** The text is made when it is written: the frame of a touch has no time for that. */
  log(describe: () => string): void {
    this.records.push({ time: this.clock.now(), describe });
    if (this.records.length > capacity) this.records.shift();
    if (!this.isWriting) void this.writeAll();
  }

  /** The files by their names, the latest day first. Without storage there are none. */
  async read(): Promise<ReadonlyMap<string, string>> {
    try {
      const files = await (await this.open()).read();
      return new Map([...files].sort(([a], [b]) => (a < b ? 1 : -1)));
    } catch {
      return new Map();
    }
  }

  private async writeAll(): Promise<void> {
    this.isWriting = true;
    while (this.records.length > 0) {
      await pause(this.clock, delay);
      await this.write(this.records.splice(0)).catch(() => {
        // Reported, it would come here again.
      });
    }
    this.isWriting = false;
  }

  private async write(records: readonly FileRecord[]): Promise<void> {
    const texts = new Map<string, string>();
    for (const { time, describe } of records) {
      const name = fileName(time);
      const line = `${DateTimeUtils.standardDateFormat(time)} ${describe()}\n`;
      texts.set(name, (texts.get(name) ?? "") + line);
    }
    const folder = await this.open();
    for (const [name, text] of texts) await folder.append(name, text);
  }

  /** Asked for once: code that doesn't come is not worth telling the player after every move. */
  private open(): Promise<LogFolder> {
    this.folder ??= this.getLogFolder();
    return this.folder;
  }
}

/** As in "26_12_31". */
const fileName = (time: number): string =>
  DateTimeUtils.yyyyMMddDateFormat(time).slice(2).replaceAll("-", "_");
