import { BuiltInConfig } from "../../src/device/cloud/built-in-config";

/** A remote configuration whose values a test sets. */
export class FakeRemoteConfig extends BuiltInConfig {
  /** The result of the next fetch. */
  next: Readonly<Record<string, string>> | Error = {};

  override async fetchAndActivate(): Promise<void> {
    if (this.next instanceof Error) throw this.next;
    this.fetched = this.next;
  }
}
