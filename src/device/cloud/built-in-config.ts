/*
 * Answers lookups from two layers, where a fetched value hides the default of the same key.
 * Nothing in this class fills `fetched`, so on its own it returns defaults; a subclass that fills
 * it gets the same lookups.
 */
import type {
  FetchedConfig,
  FetchLimits,
  RemoteConfigDefaults,
  RemoteConfigService,
} from "./remote-config-service";

/** The remote configuration of a build that has none: defaults only. */
export class BuiltInConfig implements RemoteConfigService {
  protected fetched: FetchedConfig = {};
  private defaults: RemoteConfigDefaults = {};

  async restore(): Promise<void> {}

  async fetchAndActivate(_: FetchLimits): Promise<void> {}

  setDefaults(defaults: RemoteConfigDefaults): void {
    this.defaults = defaults;
  }

  getString(key: string): string {
    // Only null and undefined fall through, so a fetched 0, false or empty text still overrides
    // the default.
    return String(this.fetched[key] ?? this.defaults[key] ?? "");
  }

  getInt(key: string): number {
    const text = this.getString(key);
    // Only whole numbers count: "-3" gives -3, but "1.5", "12px" and empty text give 0.
    return /^-?\d+$/.test(text) ? Number(text) : 0;
  }

  getAll(): Record<string, string> {
    const keys = Object.keys({ ...this.defaults, ...this.fetched });
    return Object.fromEntries(keys.map((key) => [key, this.getString(key)]));
  }
}
