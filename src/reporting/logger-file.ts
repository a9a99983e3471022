import { type Clock, pause } from "../base/clock";
import type { FileRecord, LogFolder } from "./log-folder";

/** In milliseconds: the most recent records, which may be lost if the app is killed. */
const delay = 5000;
/**
 * The maximum number of waiting records, of which the latest are kept: a browser's database can hang for a whole run.
 */
const capacity = 1000;

/** The part of the log file that most code uses. */
export type FileLog = Pick<LoggerFile, "log">;

/**
 * The log for testers to send to the developers: errors, and the state of games after each move, in one file per day.
 */
export class LoggerFile {
  private records: FileRecord[] = [];
  private isWriting = false;
  private folder: Promise<LogFolder> | undefined;

  constructor(
    private readonly clock: Clock,
    private readonly getLogFolder: () => Promise<LogFolder>,
  ) {}

  /** `describe` is only called when the record is written: there is no time for that in the frame of a touch. */
  log(describe: () => string): void {
    this.records.push({ time: this.clock.now(), describe });
    if (this.records.length > capacity) this.records.shift();
    if (!this.isWriting) void this.writeAll();
  }

  /** The files by their names. */
  async read(): Promise<ReadonlyMap<string, string>> {
    return (await this.open()).latestFirst();
  }

  private async writeAll(): Promise<void> {
    this.isWriting = true;
    while (this.records.length > 0) {
      await pause(this.clock, delay);
      const records = this.records.splice(0);
      await this.open()
        .then((folder) => folder.writeAll(records))
        .catch(() => {
          // Don't report this, as reports are logged here.
        });
    }
    this.isWriting = false;
  }

  /** Requested only once: if the code can't be loaded, that isn't worth an error after every move. */
  private open(): Promise<LogFolder> {
    this.folder ??= this.getLogFolder();
    return this.folder;
  }
}
