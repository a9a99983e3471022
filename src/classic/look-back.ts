import type { AdsStore } from "../ads/ads-store";
import { nextFrame, pause, systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { Greetings } from "../home/greetings";

/** In milliseconds: the player sees first how the game went. */
const firstLook = 2500;

/** While the player looks back at a game, an interstitial may come, and after it the sign-in of the day. */
export async function lookBack<Choice>(
  ads: Pick<AdsStore, "watchInterstitial">,
  showResult: () => Promise<Choice>,
): Promise<Choice> {
  let looksBack = true;
  void ads
    .watchInterstitial("game_over_stats")
    .then(() => pause(systemClock, firstLook))
    .then(() => Injector.find(Greetings)?.afterGame(() => looksBack));
  const choice = await showResult();
  looksBack = false;
  // The frame that closes the result has enough to do.
  await pause(systemClock, nextFrame);
  return choice;
}
