import { record, string } from "valibot";
import { type Cancel, hour, second } from "../base/clock";
import type { ReportError } from "../base/report-error";
import type { RemoteConfigService } from "../device/cloud/remote-config-service";
import { Log } from "../reporting/log";
import type { LocalStorage } from "../storage/local-storage";
import { storedKey } from "../storage/stored-key";
import { type ConfigRecord, parseConfig } from "./config-record";
import { remoteConfigDefaults } from "./remote-config-defaults";

const fetchLimits = { timeout: 15 * second, minimumInterval: 2 * hour };

/** Testers' own values. They come before the fetched ones and replace all defaults at once. */
export const remoteConfigOverride = storedKey("remote_config_local_cache", record(string(), string()));

const tag = "Config";

type Texts = Readonly<Record<string, string>>;

/** The only door to remote configuration. */
export class RemoteConfigUtils {
  private override: Texts | undefined;
  private readonly observers = new Set<() => void>();
  private didFetch = () => {};
  /** Resolves when the values are up to date. They may be fetched only once the player has agreed to that, or never. */
  readonly fetched = new Promise<void>((resolve) => {
    this.didFetch = resolve;
  });
  private readonly lastReads = new Map<ConfigRecord<unknown>, { text: string; value: unknown }>();

  constructor(
    private readonly service: RemoteConfigService,
    private readonly localStorage: Pick<LocalStorage, "read">,
    private readonly reportError: ReportError,
  ) {
    service.setDefaults(remoteConfigDefaults);
    void this.reInit();
  }

  /** Takes up what is stored, then what can be fetched, and tells the observers after each. */
  async reInit(): Promise<void> {
    try {
      // First of all: what testers change holds at once, however long the service takes.
      this.override = await this.localStorage.read(remoteConfigOverride);
      await this.service.restore();
      this.service.setDefaults(this.override ?? remoteConfigDefaults);
      this.publish();
      Log.d("RemoteConfigUtils setDefaults", tag);
      await this.service.fetchAndActivate(fetchLimits);
      this.didFetch();
    } catch (error) {
      Log.w(`Unable to fetch remote config. Cached or default values will be used: ${error}`, tag);
    }
    this.publish();
    Log.d("RemoteConfigUtils init finish", tag);
  }

  /** The empty text where there is no value. */
  getString(key: string): string {
    return this.override?.[key] ?? this.service.getString(key);
  }

  /** A value that makes no sense is reported once; the last good one stays in force. */
  read<T>(record: ConfigRecord<T>): T {
    const text = this.getString(record.key);
    const last = this.lastReads.get(record);
    if (last?.text === text) return last.value as T;

    let value = record.fallback;
    try {
      if (text) value = parseConfig(record.schema, text);
    } catch (error) {
      this.reportError(error, `Refused the remote value of ${record.key}`);
      if (last) value = last.value as T;
    }
    this.lastReads.set(record, { text, value });
    return value;
  }

  /**
   * Calls back at once and after every update, whether the value changed or not. An effect that throws
   * refuses the value: that is reported, by the name of the refusal if it has one.
   */
  observeString(key: string, effect: (text: string) => void, refusal?: string): Cancel {
    return this.observe(key, () => effect(this.getString(key)), refusal);
  }

  /** 0 where there is no number. */
  observeInt(key: string, effect: (value: number) => void): Cancel {
    return this.observe(key, () => effect(this.service.getInt(key)));
  }

  /** Every value there is, by key, and these defaults: the testers' own alone, where there are any. */
  observeAll(effect: (texts: Texts) => void, defaults: Texts = {}): Cancel {
    return this.observe("every key", () =>
      effect(this.override ?? { ...defaults, ...this.service.getAll() }),
    );
  }

  private observe(key: string, effect: () => void, refusal = `Refused the remote value of ${key}`): Cancel {
    const observer = () => {
      try {
        effect();
      } catch (error) {
        this.reportError(error, refusal);
      }
    };
    this.observers.add(observer);
    observer();
    return () => this.observers.delete(observer);
  }

  private publish(): void {
    for (const observer of this.observers) observer();
  }
}
