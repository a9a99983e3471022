import { type Clock, pause } from "../base/clock";
import type { FileRecord, LogFolder } from "./log-folder";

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
          // Reported, it would come here again.
        });
    }
    this.isWriting = false;
  }

  /** Asked for once: code that doesn't come is not worth telling the player after every move. */
  private open(): Promise<LogFolder> {
    this.folder ??= this.getLogFolder();
    return this.folder;
  }
}
