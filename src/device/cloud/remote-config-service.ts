export type RemoteConfigDefaults = Readonly<Record<string, string | number>>;

/** Both in milliseconds. */
export interface FetchLimits {
  timeout: number;
  minimumInterval: number;
}

/**
 * Values by name that are tuned from outside. A read answers the fetched value, else the default, else the
 * empty text or 0.
 */
export interface RemoteConfigService {
  /** Puts in force what an earlier run fetched. */
  restore(): Promise<void>;
  /** Replaces all defaults at once. */
  setDefaults(defaults: RemoteConfigDefaults): void;
  /** Does nothing while the last fetch is younger than the minimum interval. Rejects when a fetch fails. */
  fetchAndActivate(limits: FetchLimits): Promise<void>;
  getString(key: string): string;
  getInt(key: string): number;
  /** Every fetched value and default, by key. */
  getAll(): Record<string, string>;
}

/** All values that are set outside, as texts. */
export type FetchedConfig = Readonly<Record<string, string>>;

export interface ConfigSource {
  /** In milliseconds. Answers with nothing where the player doesn't want it asked. */
  fetch(timeout: number): Promise<FetchedConfig | undefined>;
}
