import type { AdsStore } from "../../ads/ads-store";
import type { Consent } from "../../home/consent";
import type { Greeting } from "../../home/greetings";
import { provideSignInStore } from "./provide-sign-in-store";

const load = () => import("./sign-in-dialog");

/** The sign-in waits for a video, which doubles its reward. One that comes too late at home is there after a game. */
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
