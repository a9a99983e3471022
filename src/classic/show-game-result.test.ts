import { expect, onTestFinished, test, vi } from "vitest";
import { emptyRoutes } from "../../tests/support/empty-routes";
import { Injector } from "../base/injector";
import { Greetings } from "../home/greetings";
import { RouteStore } from "../navigation/route-store";
import { showGameResult } from "./show-game-result";

const page = (name: string) =>
  ({ name, content: name, transition: { name: "none", milliseconds: 0 } }) as const;

test.each([
  { player: "looks at the result", goOn: () => {}, opens: true },
  {
    player: "has chosen, and watches their coins fly",
    goOn: (_: RouteStore, choose: () => void) => choose(),
    opens: false,
  },
  {
    player: "has opened the leaderboards",
    goOn: (routes: RouteStore) => void routes.push(page("/ranking")),
    opens: false,
  },
  {
    player: "is waiting for another page to load",
    goOn: (routes: RouteStore) => void routes.openWhenReady(new Promise(() => {}), () => {}),
    opens: false,
  },
])("whether the sign-in opens after a game if the player $player: $opens", async (given) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const routes = Injector.singleton(RouteStore, emptyRoutes());
  const afterGame = vi.fn(async (isLooking: () => boolean) => isLooking());
  Injector.singleton(Greetings, { afterGame } as never);
  let hasChosen = false;
  const showResult = () => routes.push(page("result"));
  void showGameResult({ watchInterstitial: async () => true }, showResult, () => hasChosen);
  routes.top?.advanceTo("open");
  given.goOn(routes, () => {
    hasChosen = true;
  });
  await vi.advanceTimersByTimeAsync(2500);
  expect(await afterGame.mock.results[0]?.value).toBe(given.opens);
});
