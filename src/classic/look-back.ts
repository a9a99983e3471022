import type { AdsStore } from "../ads/ads-store";
import { Injector } from "../base/injector";
import { Greetings } from "../home/greetings";

/** While the player looks back at a game, an interstitial may come, and after it the sign-in of the day. */
export async function lookBack<Choice>(
  ads: Pick<AdsStore, "watchInterstitial">,
  showResult: () => Promise<Choice>,
): Promise<Choice> {
  let looksBack = true;
  void ads
    .watchInterstitial("game_over_stats")
    .then(() => Injector.find(Greetings)?.afterGame(() => looksBack));
  const choice = await showResult();
  looksBack = false;
  return choice;
}
