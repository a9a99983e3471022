/*
 * Keeps the values from a `ConfigSource` in the preferences along with the time they were fetched.
 * `restore` and `fetchAndActivate` both go through `take`, so values and time change together.
 * Call `restore` first, or the minimum interval won't count fetches of earlier runs.
 */
import type { PreferencesPlugin } from "@capacitor/preferences";
import { number, object, parseJson, pipe, record, safeParse, string } from "valibot";
import type { Clock } from "../../base/clock";
import { BuiltInConfig } from "./built-in-config";
import type { ConfigSource, FetchLimits } from "./remote-config-service";

const keptSchema = object({ fetchedAt: number(), values: record(string(), string()) });
const keptTextSchema = pipe(string(), parseJson(), keptSchema);

const storeKey = "remote_config_fetched";

/** Remote configuration that is kept between runs. */
export class CachedRemoteConfig extends BuiltInConfig {
  private fetchedAt = 0;

  constructor(
    private readonly source: ConfigSource,
    private readonly store: Pick<PreferencesPlugin, "get" | "set">,
    private readonly clock: Clock,
  ) {
    super();
  }

  override async restore(): Promise<void> {
    const { value } = await this.store.get({ key: storeKey });
    // With nothing stored the value is null, which the schema refuses just like broken JSON;
    // `fetchedAt` then stays 0.
    const kept = safeParse(keptTextSchema, value);
    if (kept.success) this.take(kept.output.values, kept.output.fetchedAt);
  }

  override async fetchAndActivate({ timeout, minimumInterval }: FetchLimits): Promise<void> {
    // If the last fetch was at 1000 and the interval is 500, a call at 1400 returns here and one
    // at 1500 fetches.
    const age = this.clock.now() - this.fetchedAt;
    // The age is negative if the clock was set back.
    if (age >= 0 && age < minimumInterval) return;
    const values = await this.source.fetch(timeout);
    // A source behind a consent gate returns `undefined` after a refusal or an error. The earlier
    // values and their time stay, so the next call tries again.
    if (!values) return;
    this.take(values, this.clock.now());
    await this.store.set({ key: storeKey, value: JSON.stringify({ fetchedAt: this.fetchedAt, values }) });
  }

  private take(values: Readonly<Record<string, string>>, fetchedAt: number): void {
    this.fetched = values;
    this.fetchedAt = fetchedAt;
  }
}
