import type { PlistValue } from "plist";
import type { PhoneSettings } from "./settings";

type Entries<T> = Readonly<Record<string, T | undefined>>;

export interface Service {
  /** Whether the deployment has an account there. Without one, nothing of the service is in the project. */
  isOn(settings: PhoneSettings): boolean;
  readonly plugins: readonly string[];
  /** Metadata in the manifest of the Android app. */
  metadata?(settings: PhoneSettings): Entries<string | boolean>;
  /** Code of its own that shrinking must leave in the Android app, since it is found by its names. */
  readonly kept?: readonly string[];
  /** Properties of the iOS app. */
  properties?(settings: PhoneSettings): Entries<PlistValue>;
}

/** Whether a service wants to know the player again in other apps. */
export const followsPlayers = (settings: PhoneSettings): boolean =>
  [services.ads, services.attribution, services.social].some((service) => service.isOn(settings));

/** Players are asked before anybody is told of them: no service may begin by itself, so each has its own start off. */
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
    // The service that has the consent form knows the app by an id of its own.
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
  /** iOS asks players whether these three may do that. */
  tracking: {
    isOn: (settings) => settings.platform === "ios" && followsPlayers(settings),
    plugins: ["capacitor-plugin-app-tracking-transparency"],
    properties: () => ({
      NSUserTrackingUsageDescription: "This lets us show you ads that suit you, and learn which ones work.",
    }),
  },
} satisfies Record<string, Service>;

export const servicesOf = (settings: PhoneSettings): Service[] =>
  Object.values<Service>(services).filter((service) => service.isOn(settings));
