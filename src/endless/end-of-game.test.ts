import { expect, test } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { Injector } from "../base/injector";
import { RouteStore } from "../navigation/route-store";
import { endOfGame } from "./end-of-game";

test("whoever goes home while the code for a new best comes isn't called back to the game", async () => {
  const routes = Injector.singleton(RouteStore, new RouteStore(new ManualClock(), () => {}));
  const store = { engine: { score: 900 }, beatenBest: "total", recordBefore: {}, finishGame() {} };
  const ads = { hasAds: false, watchInterstitial: async () => true };
  await endOfGame({ store, game: {}, services: { ads }, lifecycle: { isClosed: true } } as never);
  expect(routes.stack).toEqual([]);
});
