const env = import.meta.env;

/**
 * What differs from one deployment to the next, set with VITE_… variables when the app is built.
 * An empty text switches off what it is for, unless its line says otherwise. Sites are https addresses without a slash at their end.
 */
export const deployment = {
  /** The site of the server that keeps accounts and leaderboards; the game's own site where it is empty. */
  server: env.VITE_SERVER ?? "",
  /** The app's short name with that server. */
  appId: env.VITE_APP_ID ?? "nuvetta",
  /** The site that content packs are loaded from; the game's own where it is empty. */
  packs: env.VITE_PACKS ?? "",
  /** The site whose landing pages players share. */
  shareSite: env.VITE_SHARE_SITE ?? "",
  /** The site that holds the privacy policy and the terms of service. */
  policySite: env.VITE_POLICY_SITE ?? "",
  /** Opens the testers' tools to those who type it; everybody can read it out of the app's files. */
  debugCode: env.VITE_DEBUG_CODE ?? "",
  /** The mail address for players who miss something. Without one, nobody is asked what that is. */
  supportAddress: env.VITE_SUPPORT_ADDRESS ?? "",
  /** The web form for volunteer translators. */
  translatorForm: env.VITE_TRANSLATOR_FORM ?? "",
  /** The file that remote configuration is fetched from. Not one of the built files: devices keep those. */
  remoteConfig: env.VITE_REMOTE_CONFIG ?? "",
  /**
   * Where ads come from: "stand-in" (also when empty) shows cards in place of videos, "mediation" asks the phones' ads
   * service, which `ad-settings.ts` names the ads to, and "none" has no ads and offers no videos.
   */
  ads: env.VITE_ADS || "stand-in",
  /** The app's id with the social network's events. */
  socialAppId: env.VITE_SOCIAL_APP_ID ?? "",
  /** The install attribution's token for the app, and those of the events that it counts, by event name. */
  attribution: {
    android: {
      app: env.VITE_ATTRIBUTION_ANDROID_APP ?? "",
      events: {
        place_block_100: env.VITE_ATTRIBUTION_ANDROID_PLACE_BLOCK_100 ?? "",
        place_block_200: env.VITE_ATTRIBUTION_ANDROID_PLACE_BLOCK_200 ?? "",
        place_block_300: env.VITE_ATTRIBUTION_ANDROID_PLACE_BLOCK_300 ?? "",
      },
    },
    ios: {
      app: env.VITE_ATTRIBUTION_IOS_APP ?? "",
      events: {
        place_block_100: env.VITE_ATTRIBUTION_IOS_PLACE_BLOCK_100 ?? "",
        place_block_200: env.VITE_ATTRIBUTION_IOS_PLACE_BLOCK_200 ?? "",
        place_block_300: env.VITE_ATTRIBUTION_IOS_PLACE_BLOCK_300 ?? "",
      },
    },
  },
};
