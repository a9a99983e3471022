import { autorun } from "mobx";
import { DateTimeUtils } from "../base/calendar";

interface LogRecord {
  number: number;
  time: number;
  tag: string | undefined;
  message: string;
}

const capacity = 1000;

/** By console method. */
const levels = { debug: "V", log: "D", info: "I", warn: "W", error: "E" } as const;

/** Stands for the records of all tags. */
const everyTag = "BLOCK";

const isDevelopment = import.meta.env.MODE === "development";

/** Keeps the latest records for the log viewer. They are only printed to the console in debug mode. */
export class Log {
  private static isDebug = false;
  private static count = 0;
  private static records: LogRecord[] = [];

  static init(settings: { readonly isDebug: boolean }): void {
    autorun(() => {
      Log.isDebug = settings.isDebug;
    });
  }

  static v(message: string, tag?: string): void {
    Log.add("debug", message, tag);
  }

  static d(message: string, tag?: string): void {
    Log.add("log", message, tag);
  }

  static i(message: string, tag?: string): void {
    Log.add("info", message, tag);
  }

  static w(message: string, tag?: string): void {
    Log.add("warn", message, tag);
  }

  static e(message: string, error?: unknown, tag?: string): void {
    Log.add("error", error === undefined ? message : `${message} ${describeError(error)}`, tag);
  }

  /** Returns a heading and the message for each record with this tag, the latest first. */
  static dumpRecords(tag: string): [heading: string, message: string][] {
    return Log.records
      .filter((record) => tag === everyTag || record.tag === tag)
      .map(({ number, time, tag, message }): [string, string] => [
        `[${number}] ${hashed(tag)} ${DateTimeUtils.standardDateFormat(time)}`,
        message,
      ])
      .reverse();
  }

  /** The tags to filter by, starting with the one that stands for all. */
  static tags(): string[] {
    return [...new Set([everyTag, ...Log.records.flatMap(({ tag }) => tag ?? [])])];
  }

  private static add(level: keyof typeof levels, message: string, tag?: string): void {
    Log.count += 1;
    const time = Date.now();
    Log.records.push({ number: Log.count, time, tag, message });
    if (Log.records.length > capacity) Log.records.shift();
    if (!Log.isDebug && !isDevelopment) return;
    const text = tag ? `${hashed(tag)} ${message}` : message;
    console[level](`[${everyTag}] <${timeOfDay(time)}>  ${levels[level]}  ${text}`);
  }
}

/** To the millisecond, as in "09:05:03.007". */
const timeOfDay = (time: number): string =>
  `${DateTimeUtils.standardDateFormat(time).slice(-8)}.${String(time % 1000).padStart(3, "0")}`;

const hashed = (tag: string | undefined): string => (tag ? `#${tag}#` : "");

/** Describes an error with its stack, which only contains the error's message in some browsers. */
export function describeError(error: unknown): string {
  const text = String(error);
  const stack = (error instanceof Error && error.stack) || text;
  return stack.startsWith(text) ? stack : `${text}\n${stack}`;
}
