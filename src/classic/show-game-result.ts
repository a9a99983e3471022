import type { AdsStore } from "../ads/ads-store";
import { pause, systemClock } from "../base/clock";
import { turn } from "../base/frames";
import { Injector } from "../base/injector";
import { Greetings } from "../home/greetings";
import { RouteStore } from "../navigation/route-store";

/** In milliseconds: time to look at the result first. */
const firstLook = 2500;

/**
 * Shows the result of a game. Meanwhile an interstitial may open, and after it the daily sign-in, unless the player has
 * moved on or `hasChosen`: the result may still be open then.
 */
export async function showGameResult<Choice>(
  ads: Pick<AdsStore, "watchInterstitial">,
  showResult: () => Promise<Choice>,
  hasChosen: () => boolean = () => false,
): Promise<Choice> {
  const routes = Injector.provide(RouteStore);
  const closed = showResult();
  const result = routes.top;
  const isLooking = () => routes.front === result && !routes.isLoading && !hasChosen();
  void ads
    .watchInterstitial("game_over_stats")
    .then(() => pause(systemClock, firstLook))
    .then(() => Injector.find(Greetings)?.afterGame(isLooking));
  const choice = await closed;
  await turn();
  return choice;
}
