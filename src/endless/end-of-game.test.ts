import { expect, onTestFinished, test, vi } from "vitest";
import { emptyRoutes } from "../../tests/support/empty-routes";
import { Injector } from "../base/injector";
import { RouteStore } from "../navigation/route-store";
import { endOfGame } from "./end-of-game";

// The code for the climb after a new best never arrives.
vi.mock("../ranking/ranking-anim", () => new Promise(() => {}));

test.each([
  { player: "waits", isClosed: false, opened: ["Dialog_game_over"] },
  { player: "has gone home", isClosed: true, opened: [] },
])("the result appears without the code for a new best, unless the player $player", async (given) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const routes = Injector.singleton(RouteStore, emptyRoutes());
  const store = { engine: { score: 900 }, beatenBest: "total", recordBefore: {}, finishGame() {} };
  const ads = { hasAds: false, watchInterstitial: async () => true };
  const lifecycle = { isClosed: given.isClosed };
  void endOfGame({ store, game: {}, services: { ads }, lifecycle } as never);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(routes.stack.map(({ request }) => request.name)).toEqual(given.opened);
});
