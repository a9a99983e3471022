import { action, observableRef } from "mobx";
import type { Cancel } from "../base/clock";
import { type RemoteConfigUtils, remoteConfigOverride } from "../config/remote-config-utils";
import type { LocalStorage } from "../storage/local-storage";
import { longDefaults } from "./long-defaults";

interface EditorServices {
  readonly localStorage: Pick<LocalStorage, "write" | "remove">;
  readonly remoteConfig: Pick<RemoteConfigUtils, "observeAll" | "reInit">;
}

/** The current configuration, which testers can replace by their own. */
export class RemoteConfigDebugStore {
  @observableRef accessor allConfig: Readonly<Record<string, string>> = {};

  constructor(private readonly services: EditorServices) {}

  follow(): Cancel {
    return this.services.remoteConfig.observeAll(
      action((texts) => {
        this.allConfig = texts;
      }),
      longDefaults,
    );
  }

  /** Stores all values, not only the changed one: until the reset, fetched values are ignored. */
  @action async changeOrAddRemoteConfig(key: string, value: string): Promise<void> {
    const { localStorage, remoteConfig } = this.services;
    // Update at once, as the next change may come before this one is stored.
    this.allConfig = { ...this.allConfig, [key]: value };
    await localStorage.write(remoteConfigOverride, this.allConfig);
    await remoteConfig.reInit();
  }

  async reset(): Promise<void> {
    const { localStorage, remoteConfig } = this.services;
    await localStorage.remove(remoteConfigOverride);
    await remoteConfig.reInit();
  }
}
