/*
 * Downloads one JSON object, turns each of its values into a text, and keeps the result in memory
 * and in the preferences. `restore` loads the stored copy, whose time then decides whether
 * `fetchAndActivate` has to ask again. Reads don't touch the network or the store: they take the
 * fetched value, then the default, then an empty text.
 */
import type { PreferencesPlugin } from "@capacitor/preferences";
import { type InferOutput, number, object, parseJson, pipe, record, safeParse, string } from "valibot";
import type { Clock } from "../../base/clock";
import { parseObject } from "../../base/parse-object";
import type { FetchLimits, RemoteConfigDefaults, RemoteConfigService } from "./remote-config-service";

const keptSchema = object({ fetchedAt: number(), values: record(string(), string()) });
const keptTextSchema = pipe(string(), parseJson(), keptSchema);

const storeKey = "remote_config_fetched";

/**
 * Remote configuration out of a static file, which holds one JSON object. Values that the app reads as JSON texts may
 * be written as plain JSON. Without an address there are only the defaults.
 */
export class StaticRemoteConfig implements RemoteConfigService {
  private defaults: RemoteConfigDefaults = {};
  private fetched: InferOutput<typeof keptSchema> = { fetchedAt: 0, values: {} };

  constructor(
    private readonly address: string,
    private readonly store: Pick<PreferencesPlugin, "get" | "set">,
    private readonly clock: Clock,
  ) {}

  async restore(): Promise<void> {
    if (!this.address) return;
    const kept = safeParse(keptTextSchema, (await this.store.get({ key: storeKey })).value);
    if (kept.success) this.fetched = kept.output;
  }

  setDefaults(defaults: RemoteConfigDefaults): void {
    this.defaults = defaults;
  }

  async fetchAndActivate({ timeout, minimumInterval }: FetchLimits): Promise<void> {
    // Read before the request, so the interval counts from its start and not from its end. A
    // download begun at 1000 and finished at 4000 is stored with 1000.
    const now = this.clock.now();
    const age = now - this.fetched.fetchedAt;
    // A negative age comes from a clock that was set back.
    if (!this.address || (age >= 0 && age < minimumInterval)) return;
    // "no-cache" makes the browser check a cached copy with the server before using it.
    const response = await fetch(this.address, { cache: "no-cache", signal: AbortSignal.timeout(timeout) });
    // `fetch` resolves for statuses such as 404 too. Throwing here keeps an error page from
    // replacing the earlier values.
    if (!response.ok) throw new Error(`Remote configuration answered with status ${response.status}`);
    // { "a": "x", "b": 5, "c": { "d": 1 } } becomes "x", "5" and '{"d":1}'. The kept schema
    // accepts only texts as values, so an unconverted number would make the next `restore` ignore
    // the whole entry.
    const texts = Object.entries(parseObject(await response.text())).map(([key, value]) => [
      key,
      typeof value === "string" ? value : JSON.stringify(value),
    ]);
    this.fetched = { fetchedAt: now, values: Object.fromEntries(texts) };
    await this.store.set({ key: storeKey, value: JSON.stringify(this.fetched) });
  }

  getString(key: string): string {
    return String(this.fetched.values[key] ?? this.defaults[key] ?? "");
  }

  getInt(key: string): number {
    const text = this.getString(key);
    // "7" gives 7, while "7.5", "true" and a missing key give 0.
    return /^-?\d+$/.test(text) ? Number(text) : 0;
  }
}
