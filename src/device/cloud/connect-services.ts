/*
 * Builds the set of outside services from the build's settings, leaving `undefined` where a
 * setting is missing. Each service made through `hold` sits behind its own `ConsentGatedService`,
 * and callers get only the front, whose calls wait for the player's answer. The modules are
 * imported inside the connect functions, so none loads before `allow` is called. Configuration is
 * always present: fetched and cached if a source is set, otherwise the built-in one.
 */
import { Capacitor } from "@capacitor/core";
import { Preferences } from "@capacitor/preferences";
import { systemClock } from "../../base/clock";
import { cordovaPlugins } from "../cordova-plugins";
import { BuiltInConfig } from "./built-in-config";
import { CachedRemoteConfig } from "./cached-remote-config";
import type {
  AnalyticsService,
  AttributionService,
  CloudServices,
  CrashReporter,
  PushService,
  SocialEvents,
} from "./cloud-services";
import { fetchConfigFile } from "./config-file";
import { ConsentGatedService, type Switchable } from "./consent-gated-service";
import type { AttributionPlugin } from "./install-attribution";
import type { ConfigSource, RemoteConfigService } from "./remote-config-service";

export interface ConnectedServices extends CloudServices {
  /**
   * Required, unlike the other services, so callers need no check for a missing one.
   */
  readonly config: RemoteConfigService;
  /** Passes the player's answer on to all services. Before it, none of them receives anything. */
  allow(isAllowed: boolean): void;
}

const isPhone = Capacitor.isNativePlatform();

/** The source of remote configuration: "firebase", or a file's address, outside of the build as devices cache that. */
const remoteConfig = import.meta.env.VITE_REMOTE_CONFIG;

/** Connects the services that this build has settings for; the code of the others isn't even in it. */
export function connectServices(onError: (error: unknown) => void): ConnectedServices {
  // The gates, typed by `allow` alone because their services have nothing else in common.
  const held: Pick<ConsentGatedService<object>, "allow">[] = [];
  // Registers the gate before handing out its front. A service created without this would never
  // hear the player's answer, and its front would wait forever.
  const hold = <T extends object>(connect: () => Promise<T & Switchable>): T => {
    const service = new ConsentGatedService(connect, onError);
    held.push(service);
    return service.front;
  };
  return {
    analytics: import.meta.env.VITE_FIREBASE
      ? hold<AnalyticsService>(
          async () => new (await import("./firebase-analytics")).FirebaseAnalyticsService(),
        )
      : undefined,
    config: remoteConfig
      ? new CachedRemoteConfig(
          remoteConfig === "firebase"
            ? hold<ConfigSource>(async () => new (await import("./firebase-config")).FirebaseConfigSource())
            : { fetch: (timeout) => fetchConfigFile(remoteConfig, timeout) },
          Preferences,
          systemClock,
        )
      : new BuiltInConfig(),
    social:
      import.meta.env.VITE_SOCIAL_APP_ID && isPhone
        ? hold<SocialEvents>(async () => new (await import("./social-network")).SocialNetwork())
        : undefined,
    attribution:
      (import.meta.env.VITE_ATTRIBUTION_ANDROID_APP || import.meta.env.VITE_ATTRIBUTION_IOS_APP) && isPhone
        ? hold<AttributionService>(async () => {
            // Both awaits belong to the connect function, so a failed import or missing plugins
            // end in `onError`, and calls to the front then return `undefined`.
            const { InstallAttribution } = await import("./install-attribution");
            return new InstallAttribution(await cordovaPlugins<AttributionPlugin>());
          })
        : undefined,
    crashReporter:
      import.meta.env.VITE_FIREBASE === "phone"
        ? hold<CrashReporter>(
            async () => new (await import("./firebase-crash-reporter")).FirebaseCrashReporter(),
          )
        : undefined,
    push:
      import.meta.env.VITE_FIREBASE &&
      (import.meta.env.VITE_PUSH_KEY || import.meta.env.VITE_FIREBASE === "phone")
        ? hold<PushService>(async () => new (await import("./firebase-push")).FirebasePushService())
        : undefined,
    allow(isAllowed) {
      // Doesn't wait for the services: each gate switches on its own and reports its own errors,
      // so one that fails doesn't keep the answer from the next. A refusal also connects a
      // service, since it has to be told.
      for (const service of held) service.allow(isAllowed);
    },
  };
}
