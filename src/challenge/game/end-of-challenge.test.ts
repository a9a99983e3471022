import { expect, test, vi } from "vitest";
import { emptyRoutes } from "../../../tests/support/empty-routes";
import { Injector } from "../../base/injector";
import { RouteStore } from "../../navigation/route-store";
import { RouteUtils } from "../../navigation/route-utils";
import { endOfChallenge } from "./end-of-challenge";

test("a player who follows a link while the result is open isn't sent home", async () => {
  const routes = Injector.singleton(RouteStore, emptyRoutes());
  const push = vi.fn();
  Injector.singleton(RouteUtils, { push } as never);
  const lifecycle = { isClosed: false };
  const ads = { watchInterstitial: async () => true };
  const end = endOfChallenge({ store: {}, game: {}, services: { ads }, lifecycle } as never);
  expect(routes.top?.request.name).toBe("Dialog_game_over");
  lifecycle.isClosed = true;
  routes.pop();
  await end;
  expect(push).not.toHaveBeenCalled();
});
