import { parse } from "valibot";
import type { Clock } from "../base/clock";
import type { ReportError } from "../base/report-error";
import { preferenceKeys, protectedKeys } from "./preference-keys";
import type { StoredKey } from "./stored-key";
import type { StoredTexts } from "./stored-texts";

/**
 * Access to the platform's preferences; nothing else reads or writes them. Texts are stored as they are, everything
 * else as JSON. Every operation waits until the stored values have loaded, and then takes effect in one synchronous
 * step. Everything written in one step, here and in `LocalStorage`, is stored together, all of it or nothing.
 */
export class SharedPreferenceHelper {
  private constructor(
    private readonly plainTexts: StoredTexts,
    private readonly protectedTexts: StoredTexts,
    private readonly reportError: ReportError,
  ) {}

  /** Returns at once; the stored values load in the background. */
  static create(
    plainTexts: StoredTexts,
    protectedTexts: StoredTexts,
    clock: Clock,
    reportError: ReportError,
  ): SharedPreferenceHelper {
    const preferences = new SharedPreferenceHelper(plainTexts, protectedTexts, reportError);
    void preferences.update(preferenceKeys.firstInstallTime, (time) => time || clock.now());
    return preferences;
  }

  async read<T, Absent>(key: StoredKey<T, Absent>): Promise<T | Absent> {
    const texts = this.textsOf(key);
    await texts.loaded;
    return this.valueIn(texts, key);
  }

  /** Resolves to whether the platform has stored the value; later reads return it in any case. */
  async write<T>(key: StoredKey<T, unknown>, value: NoInfer<T>): Promise<boolean> {
    const texts = this.textsOf(key);
    const text = textOf(key, value);
    await texts.loaded;
    return texts.set(key.name, text);
  }

  /** Computes a new value from the current one, and returns it as soon as reads see it. */
  async update<T, Absent>(key: StoredKey<T, Absent>, change: (value: T | Absent) => NoInfer<T>): Promise<T> {
    const texts = this.textsOf(key);
    await texts.loaded;
    const value = change(this.valueIn(texts, key));
    const text = textOf(key, value);
    if (text !== texts.get(key.name)) void texts.set(key.name, text);
    return value;
  }

  async remove(key: Pick<StoredKey<unknown>, "name">): Promise<boolean> {
    const texts = this.textsOf(key);
    await texts.loaded;
    return texts.remove(key.name);
  }

  private textsOf(key: Pick<StoredKey<unknown>, "name">): StoredTexts {
    return protectedKeys.has(key.name) ? this.protectedTexts : this.plainTexts;
  }

  private valueIn<T, Absent>(texts: StoredTexts, key: StoredKey<T, Absent>): T | Absent {
    const text = texts.get(key.name);
    if (text === undefined) return key.absent;
    try {
      return parse(key.schema, isText(key) ? text : JSON.parse(text));
    } catch (error) {
      // Parse errors quote the text.
      const reported = protectedKeys.has(key.name) ? new Error("Its content is secret") : error;
      const reason = key.damage ?? `The stored preference ${key.name} is unreadable and counts as absent`;
      this.reportError(reported, reason);
      return key.absent;
    }
  }
}

const isText = (key: StoredKey<unknown, unknown>): boolean => key.schema.type === "string";

const textOf = <T>(key: StoredKey<T, unknown>, value: T): string =>
  isText(key) ? String(value) : JSON.stringify(value);
