import type { RemoteConfigDefaults, RemoteConfigService } from "../../src/device/cloud/remote-config-service";

/** Remote configuration that a test fills. */
export class FakeRemoteConfig implements RemoteConfigService {
  private defaults: RemoteConfigDefaults = {};
  private fetched: Readonly<Record<string, string>> = {};
  /** What the next fetch brings. */
  next: Readonly<Record<string, string>> | Error = {};

  restore = async () => {};
  setDefaults(defaults: RemoteConfigDefaults): void {
    this.defaults = defaults;
  }
  async fetchAndActivate(): Promise<void> {
    if (this.next instanceof Error) throw this.next;
    this.fetched = this.next;
  }
  getString = (key: string) => String(this.fetched[key] ?? this.defaults[key] ?? "");
  getInt = (key: string) => Number(this.getString(key));
  getAll = () => {
    const keys = Object.keys({ ...this.defaults, ...this.fetched });
    return Object.fromEntries(keys.map((key) => [key, this.getString(key)]));
  };
}
