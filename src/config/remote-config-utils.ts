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

/** Testers' own values. They override the fetched ones and replace all defaults at once. */
export const remoteConfigOverride = storedKey("remote_config_local_cache", record(string(), string()));

const tag = "Config";

type Texts = Readonly<Record<string, string>>;

/** Access to remote configuration; nothing else reads it. */
export class RemoteConfigUtils {
  private override: Texts | undefined;
  private readonly observers = new Set<() => void>();
  private didFetch = () => {};
  /** Resolves when the values are up to date. Fetching may have to wait for the player's consent, possibly forever. */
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

  /** Applies the stored values, then the fetched ones, and notifies the observers after each. */
  async reInit(): Promise<void> {
    try {
      // First, so that testers' changes apply at once, however long the service takes.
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

  /** Returns an empty text if there is no value. */
  getString(key: string): string {
    return this.override?.[key] ?? this.service.getString(key);
  }

  /** An invalid value is reported once; the last good one stays in use. */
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
   * Calls back at once and after every update, whether the value has changed or not. If the effect throws, the value
   * is refused, and that is reported with `refusal` as the reason, if given.
   */
  observeString(key: string, effect: (text: string) => void, refusal?: string): Cancel {
    return this.observe(key, () => effect(this.getString(key)), refusal);
  }

  /** Passes 0 if the value isn't a number. */
  observeInt(key: string, effect: (value: number) => void): Cancel {
    return this.observe(key, () => effect(this.service.getInt(key)));
  }

  /** Passes all values by key, over these defaults; if testers have set their own, only those. */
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
