import { Injector } from "../../base/injector";
import { showGameResult } from "../../classic/show-game-result";
import { routePaths } from "../../navigation/route-paths";
import { RouteUtils } from "../../navigation/route-utils";
import { showChallengeResult } from "./challenge-result-dialog";
import type { OpenedChallenge } from "./opened-challenge";

/** Shows the result of the day's game. Then the player starts it again or goes home. */
export async function endOfChallenge({ store, game, services, lifecycle }: OpenedChallenge): Promise<void> {
  // The player may have gone home during the celebration.
  if (lifecycle.isClosed) return;
  const choice = await showGameResult(
    services.ads,
    () => showChallengeResult(store, game.places?.coin),
    () => store.isClaimed,
  );
  // The player has followed a link to another page.
  if (lifecycle.isClosed) return;
  if (choice === "restart") {
    store.begin();
    void store.reports.didBegin();
    void services.ads.showInterstitial("daily_over_restart");
    return;
  }
  void Injector.provide(RouteUtils).push(routePaths.home.path());
  if (choice === "home") void services.ads.showInterstitial("daily_over_home");
}
