import type { AdsStore } from "../ads/ads-store";
import { type Clock, pause } from "../base/clock";
import { routePaths } from "../navigation/route-paths";
import type { RouteUtils } from "../navigation/route-utils";

interface FirstPlayServices {
  readonly pages: Pick<RouteUtils, "push">;
  readonly ads: Pick<AdsStore, "init">;
  readonly clock: Clock;
  /** Resolves to the address of the player's first game, or to `undefined` if they choose none. */
  readonly chooseGame: () => Promise<string | undefined>;
}

/** Leads a new player through the guide into a first game, and resolves when they have left it. */
export async function playFirst({ pages, ads, clock, chooseGame }: FirstPlayServices): Promise<void> {
  await pages.push(routePaths.guide.path());
  await pause(clock, 300);
  const game = await chooseGame();
  if (!game) return;
  // No ads in the first minutes.
  void ads.init({ interDelay: 120_000, rewardDelay: 10_000 });
  await pages.push(game);
}
