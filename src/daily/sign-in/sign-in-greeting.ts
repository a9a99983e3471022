import type { AdsStore } from "../../ads/ads-store";
import type { Consent } from "../../home/consent";
import type { Greeting } from "../../home/greetings";
import { provideSignInStore } from "./provide-sign-in-store";

const load = () => import("./sign-in-dialog");

/** Waits for a video, which can double the reward. If the player has left home by then, it opens after a game. */
export const signInGreeting = (
  consent: Pick<Consent, "isSettled">,
  ads: Pick<AdsStore, "hasAds" | "isRewardVideoLoaded">,
): Greeting => ({
  mayCome: async () => (await consent.isSettled()) && (!ads.hasAds || ads.isRewardVideoLoaded()),
  load,
  isDue: () => provideSignInStore().isAutoShowSignDialog(),
  open: async () => (await load()).showSignInDialog("auto"),
  failure: "sign_dialog_show_error",
  followsGames: true,
});
