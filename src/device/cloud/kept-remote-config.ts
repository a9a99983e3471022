/*
 * Answers reads from memory, where fetched values win over defaults, and keeps the last fetch in
 * the preferences as JSON. `restore` brings that copy back and should run before
 * `fetchAndActivate`, which judges by its time whether a new fetch is due. A fetch that rejects or
 * yields nothing leaves both the memory and the stored copy as they were.
 */
import type { PreferencesPlugin } from "@capacitor/preferences";
import { type InferOutput, number, object, parseJson, pipe, record, safeParse, string } from "valibot";
import type { Clock } from "../../base/clock";
import type {
  ConfigSource,
  FetchLimits,
  RemoteConfigDefaults,
  RemoteConfigService,
} from "./remote-config-service";

const keptSchema = object({ fetchedAt: number(), values: record(string(), string()) });
const keptTextSchema = pipe(string(), parseJson(), keptSchema);

const storeKey = "remote_config_fetched";

/** Remote configuration that lasts from one start to the next. Without a source there are only the defaults. */
export class KeptRemoteConfig implements RemoteConfigService {
  private defaults: RemoteConfigDefaults = {};
  private fetched: InferOutput<typeof keptSchema> = { fetchedAt: 0, values: {} };

  constructor(
    private readonly source: ConfigSource | undefined,
    private readonly store: Pick<PreferencesPlugin, "get" | "set">,
    private readonly clock: Clock,
  ) {}

  async restore(): Promise<void> {
    if (!this.source) return;
    // A missing entry is null and fails the schema just as damaged JSON does. Either way the
    // current values stay, and nothing is thrown.
    const kept = safeParse(keptTextSchema, (await this.store.get({ key: storeKey })).value);
    if (kept.success) this.fetched = kept.output;
  }

  setDefaults(defaults: RemoteConfigDefaults): void {
    this.defaults = defaults;
  }

  async fetchAndActivate({ timeout, minimumInterval }: FetchLimits): Promise<void> {
    // With a fetch at 1000 and an interval of 500, a call at 1400 has age 400 and returns, while
    // one at 1600 fetches. Before any fetch, `fetchedAt` is 0, so the age is the whole clock time.
    const age = this.clock.now() - this.fetched.fetchedAt;
    // A negative age comes from a clock that was set back.
    if (age >= 0 && age < minimumInterval) return;
    const values = await this.source?.fetch(timeout);
    if (!values) return;
    this.fetched = { fetchedAt: this.clock.now(), values };
    await this.store.set({ key: storeKey, value: JSON.stringify(this.fetched) });
  }

  getString(key: string): string {
    return String(this.fetched.values[key] ?? this.defaults[key] ?? "");
  }

  getInt(key: string): number {
    const text = this.getString(key);
    // "-12" gives -12, while "1.5", "12px" and "" give 0.
    return /^-?\d+$/.test(text) ? Number(text) : 0;
  }

  getAll(): Record<string, string> {
    // Merging the objects lists a key once even if it has both a default and a fetched value.
    const keys = Object.keys({ ...this.defaults, ...this.fetched.values });
    return Object.fromEntries(keys.map((key) => [key, this.getString(key)]));
  }
}
