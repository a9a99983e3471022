import { expect, test } from "vitest";
import { emptyRoutes } from "../../tests/support/empty-routes";
import { AdsStore } from "../ads/ads-store";
import { Injector } from "../base/injector";
import type { AppLifecycle } from "../device/app-lifecycle";
import { LifecycleStore } from "../navigation/lifecycle-store";
import { RouteStore } from "../navigation/route-store";
import { pressGameBtn } from "./press-game-btn";

test("tapping a prop twice opens its offer once, and not after the player has opened another page", async () => {
  const routes = Injector.singleton(RouteStore, emptyRoutes());
  Injector.singleton(AdsStore, { isRewardVideoLoaded: async () => true } as AdsStore);
  const open = (name: string) =>
    void routes.push({ name, content: undefined, transition: { name: "none", milliseconds: 0 } });
  open("/endless");
  routes.top?.advanceTo("open");
  const page = new LifecycleStore(routes, { state: "resumed" } as AppLifecycle, "/endless");
  const game = { engine: { isOver: false }, restart() {}, onLeave() {} };
  const tap = () => pressGameBtn("rotateProperty", game, page);

  const taps = [tap(), tap()];
  await Promise.race(taps);
  expect(routes.stack.map(({ request }) => request.name)).toEqual(["/endless", "Dialog_property_exchange"]);
  routes.pop();
  await Promise.all(taps);

  const late = tap();
  open("/task");
  await late;
  expect(routes.top?.request.name).toBe("/task");
});
