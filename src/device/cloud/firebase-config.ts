import { FirebaseRemoteConfig, GetValueSource } from "@capacitor-firebase/remote-config";
import type { Switchable } from "./consent-gated-service";
import type { ConfigSource, FetchedConfig } from "./remote-config-service";

/** The service has a copy of its own; storing the values here, too, makes all sources start alike. */
export class FirebaseConfigSource implements ConfigSource, Switchable {
  async allow(isAllowed: boolean): Promise<void> {
    if (isAllowed) (await import("./firebase-app")).startFirebase();
  }

  async fetch(timeout: number): Promise<FetchedConfig> {
    // The app decides how often to fetch.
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
