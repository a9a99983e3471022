import { BuiltInConfig } from "../../src/device/cloud/built-in-config";

/** Remote configuration that a test fills. */
export class FakeRemoteConfig extends BuiltInConfig {
  /** What the next fetch brings. */
  next: Readonly<Record<string, string>> | Error = {};

  override async fetchAndActivate(): Promise<void> {
    if (this.next instanceof Error) throw this.next;
    this.fetched = this.next;
  }
}
