export type RemoteConfigDefaults = Readonly<Record<string, string | number>>;

/** Both in milliseconds. */
export interface FetchLimits {
  timeout: number;
  minimumInterval: number;
}

/** Named values that can be tuned remotely. Reads return the fetched value, else the default, else "" or 0. */
export interface RemoteConfigService {
  /** Activates the values that an earlier run has fetched. */
  restore(): Promise<void>;
  /** Replaces all defaults at once. */
  setDefaults(defaults: RemoteConfigDefaults): void;
  /** Does nothing if the last fetch is younger than the minimum interval. Rejects if a fetch fails. */
  fetchAndActivate(limits: FetchLimits): Promise<void>;
  getString(key: string): string;
  getInt(key: string): number;
  /** Every fetched value and default, by key. */
  getAll(): Record<string, string>;
}

/** All remote values, as texts. */
export type FetchedConfig = Readonly<Record<string, string>>;

export interface ConfigSource {
  /** The timeout is in milliseconds. Resolves to `undefined` without the player's consent. */
  fetch(timeout: number): Promise<FetchedConfig | undefined>;
}
