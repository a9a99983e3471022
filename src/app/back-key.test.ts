import { expect, test, vi } from "vitest";
import { emptyRoutes } from "../../tests/support/empty-routes";
import { ManualClock } from "../../tests/support/manual-clock";
import { showActivityGameOver } from "../activity/game/activity-game-over";
import { AdsStore } from "../ads/ads-store";
import { Injector } from "../base/injector";
import { showChallengeResult } from "../challenge/game/challenge-result-dialog";
import { showReviveDialog } from "../classic/revive/revive-dialog";
import { showGameOverDialog } from "../endless/game-over-dialog";
import { showLoadFailedDialog } from "../kit/load-failed";
import { showNoMoreMovesDialog } from "../kit/no-more-moves-dialog";
import { RouteStore } from "../navigation/route-store";
import { backKey } from "./back-key";

test("the back key closes the top route, and leaves the app only with another press at home", () => {
  const clock = new ManualClock();
  const routes = emptyRoutes(clock);
  const transition = { name: "none", milliseconds: 0 } as const;
  for (const name of ["/", "/settings"]) void routes.push({ name, content: name, transition });
  const leaveApp = vi.fn();
  const press = backKey(routes, clock, leaveApp);
  press();
  clock.wind(200);
  press();
  expect([routes.stack.length, leaveApp.mock.calls.length]).toEqual([1, 0]);
  clock.wind(300);
  press();
  expect(leaveApp).toHaveBeenCalledOnce();
});

test.each<[string, () => Promise<unknown>]>([
  ["the offer of a revive", () => showReviveDialog("endless_revive")],
  ["a game's result", () => showGameOverDialog({} as never, undefined, false)],
  ["a day's result", () => showChallengeResult({} as never, undefined)],
  ["an event's lost level", () => showNoMoreMovesDialog(async () => {})],
  ["an event's result", () => showActivityGameOver({} as never, 1)],
  ["a level that couldn't be loaded", showLoadFailedDialog],
])("the back key never closes %s", (_, open) => {
  const routes = Injector.singleton(RouteStore, emptyRoutes());
  Injector.singleton(AdsStore, { hasAds: false } as never);
  void routes.push({ name: "/endless", content: "", transition: { name: "none", milliseconds: 0 } });
  void open();
  expect([routes.stack.length, routes.popIfAllowed()]).toEqual([2, false]);
});
