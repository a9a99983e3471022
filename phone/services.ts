import type { PlistValue } from "plist";
import type { PhoneSettings } from "./settings";

type Entries<T> = Readonly<Record<string, T | undefined>>;

export interface Service {
  /** Whether the deployment uses the service. If not, the project contains nothing of it. */
  isOn(settings: PhoneSettings): boolean;
  readonly plugins: readonly string[];
  /** Metadata in the manifest of the Android app. */
  metadata?(settings: PhoneSettings): Entries<string | boolean>;
  /** Packages that shrinking must keep in the Android app, since they are found by name. */
  readonly kept?: readonly string[];
  /** Properties of the iOS app. */
  properties?(settings: PhoneSettings): Entries<PlistValue>;
}

/** Whether a service tracks players across apps. */
export const tracksPlayers = (settings: PhoneSettings): boolean =>
  [services.ads, services.attribution, services.social].some((service) => service.isOn(settings));

/** Players are asked for consent first, so the automatic start of each service is switched off. */
export const services = {
  cloud: {
    isOn: ({ accountFile }) => accountFile !== undefined,
    plugins: [
      "@capacitor-firebase/analytics",
      "@capacitor-firebase/crashlytics",
      "@capacitor-firebase/messaging",
      "@capacitor-firebase/remote-config",
    ],
    metadata: () => ({
      firebase_analytics_collection_enabled: false,
      firebase_crashlytics_collection_enabled: false,
      firebase_messaging_auto_init_enabled: false,
      "com.google.firebase.messaging.default_notification_icon": "@drawable/notification",
    }),
    properties: () => ({
      FIREBASE_ANALYTICS_COLLECTION_ENABLED: false,
      FirebaseCrashlyticsCollectionEnabled: false,
      FirebaseMessagingAutoInitEnabled: false,
    }),
  },
  ads: {
    isOn: ({ env }) => env.VITE_ADS === "mediation",
    plugins: ["cordova-plugin-applovin-max", "cordova-plugin-consent"],
    // The consent form's service has its own id for the app.
    metadata: ({ env }) => ({
      "com.google.android.gms.ads.APPLICATION_ID": env.VITE_ADS_ANDROID_CONSENT_APP,
    }),
    properties: ({ env }) => ({
      GADApplicationIdentifier: env.VITE_ADS_IOS_CONSENT_APP,
      SKAdNetworkItems: [{ SKAdNetworkIdentifier: "ludvb6z3bs.skadnetwork" }],
    }),
  },
  attribution: {
    isOn: ({ env, platform }) => Boolean(env[`VITE_ATTRIBUTION_${platform.toUpperCase()}_APP`]),
    plugins: ["com.adjust.sdk"],
    kept: ["com.adjust.sdk", "com.android.installreferrer", "com.google.android.gms.ads.identifier"],
  },
  social: {
    isOn: ({ env }) => Boolean(env.VITE_SOCIAL_APP_ID),
    plugins: ["@capgo/capacitor-facebook-analytics"],
    metadata: ({ env }) => ({
      // Android would read the bare digits as a number.
      "com.facebook.sdk.ApplicationId": `fb${env.VITE_SOCIAL_APP_ID}`,
      "com.facebook.sdk.ClientToken": env.VITE_SOCIAL_CLIENT_TOKEN,
      "com.facebook.sdk.AutoInitEnabled": false,
      "com.facebook.sdk.AutoLogAppEventsEnabled": false,
      "com.facebook.sdk.AdvertiserIDCollectionEnabled": false,
    }),
    properties: ({ env, name }) => ({
      FacebookAppID: env.VITE_SOCIAL_APP_ID,
      FacebookClientToken: env.VITE_SOCIAL_CLIENT_TOKEN,
      FacebookDisplayName: name,
      FacebookAutoLogAppEventsEnabled: false,
    }),
  },
  /** On iOS, players are asked whether these services may track them. */
  tracking: {
    isOn: (settings) => settings.platform === "ios" && tracksPlayers(settings),
    plugins: ["capacitor-plugin-app-tracking-transparency"],
    properties: () => ({
      NSUserTrackingUsageDescription: "This lets us show you ads that suit you, and learn which ones work.",
    }),
  },
} satisfies Record<string, Service>;

export const servicesOf = (settings: PhoneSettings): Service[] =>
  Object.values<Service>(services).filter((service) => service.isOn(settings));
