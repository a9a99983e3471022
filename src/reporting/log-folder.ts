import { DateTimeUtils } from "../base/calendar";
import { pause, systemClock } from "../base/clock";

export interface FileRecord {
  readonly time: number;
  readonly describe: () => string;
}

/** In characters, which are bytes in nearly all log texts. */
const capacity = 1_048_576;

/** A folder with one log file per day. The oldest are deleted when it is full. */
export abstract class LogFolder {
  private lengths: Map<string, number> | undefined;

  protected abstract read(): Promise<ReadonlyMap<string, string>>;
  protected abstract measure(): Promise<Map<string, number>>;
  protected abstract write(name: string, text: string): Promise<void>;
  protected abstract remove(name: string): Promise<void>;

  async latestFirst(): Promise<ReadonlyMap<string, string>> {
    return new Map([...(await this.read())].sort(([a], [b]) => (a < b ? 1 : -1)));
  }

  async writeAll(records: readonly FileRecord[]): Promise<void> {
    const texts = new Map<string, string>();
    for (const { time, describe } of records) {
      // One record at a time: there is no time for all of them between two frames of a game.
      await pause(systemClock, 0);
      const name = fileName(time);
      const line = `${DateTimeUtils.standardDateFormat(time)} ${describe()}\n`;
      texts.set(name, (texts.get(name) ?? "") + line);
    }
    for (const [name, text] of texts) await this.append(name, text);
  }

  async append(name: string, text: string): Promise<void> {
    this.lengths ??= await this.measure();
    await this.makeRoom(this.lengths, text.length);
    await this.write(name, text);
    this.lengths.set(name, (this.lengths.get(name) ?? 0) + text.length);
  }

  private async makeRoom(lengths: Map<string, number>, needed: number): Promise<void> {
    let total = needed;
    for (const length of lengths.values()) total += length;
    for (const [name, length] of [...lengths].sort()) {
      if (total <= capacity) return;
      total -= length;
      // Deleted here first, as a file that is already gone can't be removed.
      lengths.delete(name);
      await this.remove(name);
    }
  }
}

/** As in "26_12_31". */
const fileName = (time: number): string =>
  DateTimeUtils.yyyyMMddDateFormat(time).slice(2).replaceAll("-", "_");
