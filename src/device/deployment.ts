import { Capacitor } from "@capacitor/core";

const ads = import.meta.env.VITE_ADS || "stand-in";

/**
 * What differs between deployments, set with VITE_… variables at build time. An empty text switches its feature off,
 * unless its line says otherwise. Sites are https addresses without a trailing slash. `cloud/connect-services.ts`
 * reads the settings of services whose code is left out of a build without them.
 */
export const deployment = {
  /** The site of the server for accounts and leaderboards; if empty, the game's own site. */
  server: import.meta.env.VITE_SERVER ?? "",
  /** The app's short name on that server. */
  appId: import.meta.env.VITE_APP_ID || "nuvetta",
  /** The site that content packs are loaded from; if empty, the game's own site. */
  packs: import.meta.env.VITE_PACKS ?? "",
  /** The site whose landing pages players share. */
  shareSite: import.meta.env.VITE_SHARE_SITE ?? "",
  /** The site with the privacy policy and the terms of service. */
  policySite: import.meta.env.VITE_POLICY_SITE ?? "",
  /** Typing it opens the testers' tools. It is no secret: anyone can read it in the app's files. */
  debugCode: import.meta.env.VITE_DEBUG_CODE ?? "",
  /** The mail address for players' suggestions. Without one, players aren't asked for any. */
  supportAddress: import.meta.env.VITE_SUPPORT_ADDRESS ?? "",
  /** The web form for volunteer translators. */
  translatorForm: import.meta.env.VITE_TRANSLATOR_FORM ?? "",
  /**
   * Where ads come from: "stand-in" (the default) shows cards in place of videos, "mediation" uses the phones' ads
   * service with the ids in `ad-settings.ts`, and "none" has no ads and offers no videos. Browsers lack that service,
   * so "mediation" gives them the cards.
   */
  ads: ads === "mediation" && !Capacitor.isNativePlatform() ? "stand-in" : ads,
  /** The app's id for the social network's events. */
  socialAppId: import.meta.env.VITE_SOCIAL_APP_ID ?? "",
  /** The install attribution's tokens for the app and for the events that it counts, by event name. */
  attribution: {
    android: {
      app: import.meta.env.VITE_ATTRIBUTION_ANDROID_APP ?? "",
      events: {
        place_block_100: import.meta.env.VITE_ATTRIBUTION_ANDROID_PLACE_BLOCK_100 ?? "",
        place_block_200: import.meta.env.VITE_ATTRIBUTION_ANDROID_PLACE_BLOCK_200 ?? "",
        place_block_300: import.meta.env.VITE_ATTRIBUTION_ANDROID_PLACE_BLOCK_300 ?? "",
      },
    },
    ios: {
      app: import.meta.env.VITE_ATTRIBUTION_IOS_APP ?? "",
      events: {
        place_block_100: import.meta.env.VITE_ATTRIBUTION_IOS_PLACE_BLOCK_100 ?? "",
        place_block_200: import.meta.env.VITE_ATTRIBUTION_IOS_PLACE_BLOCK_200 ?? "",
        place_block_300: import.meta.env.VITE_ATTRIBUTION_IOS_PLACE_BLOCK_300 ?? "",
      },
    },
  },
};
