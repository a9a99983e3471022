import { FirebaseRemoteConfig, GetValueSource } from "@capacitor-firebase/remote-config";
import type { Switchable } from "./held-service";
import type { ConfigSource, FetchedConfig } from "./remote-config-service";

/** The service keeps its own copy. What it has fetched is kept with the app's, so that both begin alike. */
export class FirebaseConfigSource implements ConfigSource, Switchable {
  async allow(isAllowed: boolean): Promise<void> {
    if (isAllowed) (await import("./firebase-app")).startFirebase();
  }

  async fetch(timeout: number): Promise<FetchedConfig> {
    // How often is the app's own business.
    await FirebaseRemoteConfig.setSettings({
      fetchTimeoutInSeconds: timeout / 1000,
      minimumFetchIntervalInSeconds: 0,
    });
    await FirebaseRemoteConfig.fetchAndActivate();
    const { values } = await FirebaseRemoteConfig.getAll();
    const remote = Object.entries(values).filter(([, { source }]) => source === GetValueSource.Remote);
    return Object.fromEntries(remote.map(([key, { value }]) => [key, value]));
  }
}
