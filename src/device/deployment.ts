import { Capacitor } from "@capacitor/core";

const ads = import.meta.env.VITE_ADS || "stand-in";

/**
 * What differs from one deployment to the next, set with VITE_… variables when the app is built.
 * An empty text switches off what it is for, unless its line says otherwise. Sites are https addresses without a slash at
 * their end. `cloud/connect-services.ts` reads those of the services that are left out of a build without them.
 */
export const deployment = {
  /** The site of the server that keeps accounts and leaderboards; the game's own site where it is empty. */
  server: import.meta.env.VITE_SERVER ?? "",
  /** The app's short name with that server. */
  appId: import.meta.env.VITE_APP_ID || "nuvetta",
  /** The site that content packs are loaded from; the game's own where it is empty. */
  packs: import.meta.env.VITE_PACKS ?? "",
  /** The site whose landing pages players share. */
  shareSite: import.meta.env.VITE_SHARE_SITE ?? "",
  /** The site that holds the privacy policy and the terms of service. */
  policySite: import.meta.env.VITE_POLICY_SITE ?? "",
  /** Opens the testers' tools to those who type it; everybody can read it out of the app's files. */
  debugCode: import.meta.env.VITE_DEBUG_CODE ?? "",
  /** The mail address for players who miss something. Without one, nobody is asked what that is. */
  supportAddress: import.meta.env.VITE_SUPPORT_ADDRESS ?? "",
  /** The web form for volunteer translators. */
  translatorForm: import.meta.env.VITE_TRANSLATOR_FORM ?? "",
  /**
   * Where ads come from: "stand-in" (also when empty) shows cards in place of videos, "mediation" asks the phones' ads
   * service, which `ad-settings.ts` names the ads to, and "none" has no ads and offers no videos. Browsers lack that
   * service: the same settings give them the cards.
   */
  ads: ads === "mediation" && !Capacitor.isNativePlatform() ? "stand-in" : ads,
  /** The app's id with the social network's events. */
  socialAppId: import.meta.env.VITE_SOCIAL_APP_ID ?? "",
  /** The install attribution's token for the app, and those of the events that it counts, by event name. */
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
