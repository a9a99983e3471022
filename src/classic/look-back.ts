import type { AdsStore } from "../ads/ads-store";
import { pause, systemClock } from "../base/clock";
import { turn } from "../base/frames";
import { Injector } from "../base/injector";
import { Greetings } from "../home/greetings";
import { RouteStore } from "../navigation/route-store";

/** In milliseconds: the player sees first how the game went. */
const firstLook = 2500;

/**
 * While the player looks back at a game, an interstitial may come, and after it the sign-in of the day. Not so where they
 * have gone on already, or `hasChosen` how to: the result may still be open then.
 */
export async function lookBack<Choice>(
  ads: Pick<AdsStore, "watchInterstitial">,
  showResult: () => Promise<Choice>,
  hasChosen: () => boolean = () => false,
): Promise<Choice> {
  const routes = Injector.provide(RouteStore);
  const closed = showResult();
  const result = routes.top;
  const looksBack = () => routes.front === result && !routes.isComing && !hasChosen();
  void ads
    .watchInterstitial("game_over_stats")
    .then(() => pause(systemClock, firstLook))
    .then(() => Injector.find(Greetings)?.afterGame(looksBack));
  const choice = await closed;
  await turn();
  return choice;
}
