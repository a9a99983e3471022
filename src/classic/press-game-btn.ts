import { AdsStore } from "../ads/ads-store";
import { Injector } from "../base/injector";
import { type GameProp, gamePropNames } from "../economy/reward-kinds";
import type { LifecycleStore } from "../navigation/lifecycle-store";
import { openLate } from "../navigation/open-late";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import type { GameBtnType } from "../puzzle/canvas/game-screen";
import { openShop } from "../shop/open-shop";
import { showGameMenuDialog } from "./game-menu-dialog";

/** What the buttons do to the game itself. */
interface PlayedGame {
  readonly engine: { readonly isOver: boolean };
  restart(): void;
  /** The player closes the page. */
  onLeave(result: "exit" | "home"): void;
}

/** Where the buttons on the canvas of any classic game lead. */
export async function pressGameBtn(type: GameBtnType, game: PlayedGame, page: LifecycleStore): Promise<void> {
  // A page that is on its way out takes no second tap.
  if (!page.isInFront) return;
  if (type === "back") leave(game, "exit");
  // A game that is over is about to show its own dialog.
  if (game.engine.isOver) return;
  if (type === "task") void Injector.provide(RouteUtils).push(routePaths.task.path());
  if (type === "coin") openShop();
  const property = gamePropNames.find((prop) => type === `${prop}Property`);
  if (property) await offer(property);
  if (type !== "menu") return;
  const result = await showGameMenuDialog();
  if (result === "restart") game.restart();
  if (result === "home") leave(game, "home");
}

/** For a player who has run out of a prop and of the coins for it: a video gives one, and the shop has more. */
const offer = (property: GameProp): Promise<void> =>
  openLate(
    Promise.all([
      import("../shop/property-exchange-dialog"),
      Injector.provide(AdsStore).isRewardVideoLoaded(),
    ]),
    async ([{ showPropertyExchangeDialog }, hasVideo]) =>
      hasVideo ? showPropertyExchangeDialog(property) : openShop(),
  );

function leave(game: PlayedGame, result: "exit" | "home"): void {
  game.onLeave(result);
  Injector.provide(RouteUtils).pop();
}
