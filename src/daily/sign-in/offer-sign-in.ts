import { AdsStore } from "../../ads/ads-store";
import { Injector } from "../../base/injector";
import { Consent } from "../../home/consent";
import { provideSignInStore } from "./provide-sign-in-store";

/** After a game: opens the reward of the day where it waits, once a day, and only while a video can double it. */
export async function offerSignIn(isWelcome: () => boolean): Promise<void> {
  if (!(await Injector.provide(Consent).isSettled())) return;
  if (!(await Injector.provide(AdsStore).isRewardVideoLoaded()) || !isWelcome()) return;
  if (!(await provideSignInStore().isAutoShowSignDialog())) return;
  const { showSignInDialog } = await import("./sign-in-dialog");
  void showSignInDialog("auto");
}
