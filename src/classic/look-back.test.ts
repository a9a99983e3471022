import { expect, onTestFinished, test, vi } from "vitest";
import { emptyRoutes } from "../../tests/support/empty-routes";
import { Injector } from "../base/injector";
import { Greetings } from "../home/greetings";
import { RouteStore } from "../navigation/route-store";
import { lookBack } from "./look-back";

const page = (name: string) =>
  ({ name, content: name, transition: { name: "none", milliseconds: 0 } }) as const;

test.each([
  { player: "looks at the result", goOn: () => {}, looksBack: true },
  {
    player: "has chosen, and watches their coins fly",
    goOn: (_: RouteStore, choose: () => void) => choose(),
    looksBack: false,
  },
  {
    player: "has gone on to the leaderboards",
    goOn: (routes: RouteStore) => void routes.push(page("/ranking")),
    looksBack: false,
  },
  {
    player: "has asked for something that is on its way",
    goOn: (routes: RouteStore) => void routes.openWhenReady(new Promise(() => {}), () => {}),
    looksBack: false,
  },
])("after a game, the sign-in comes while the player looks back: who $player, $looksBack", async (given) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const routes = Injector.singleton(RouteStore, emptyRoutes());
  const afterGame = vi.fn(async (looksBack: () => boolean) => looksBack());
  Injector.singleton(Greetings, { afterGame } as never);
  let hasChosen = false;
  const showResult = () => routes.push(page("result"));
  void lookBack({ watchInterstitial: async () => true }, showResult, () => hasChosen);
  routes.top?.reach("open");
  given.goOn(routes, () => {
    hasChosen = true;
  });
  await vi.advanceTimersByTimeAsync(2500);
  expect(await afterGame.mock.results[0]?.value).toBe(given.looksBack);
});
