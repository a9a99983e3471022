import { AdsStore } from "../ads/ads-store";
import { Injector } from "../base/injector";
import { type GameProp, gamePropNames } from "../economy/reward-kinds";
import type { LifecycleStore } from "../navigation/lifecycle-store";
import { openIfStillHere } from "../navigation/open-if-still-here";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import type { GameBtnType } from "../puzzle/canvas/game-screen";
import { openShop } from "../shop/open-shop";
import { showGameMenuDialog } from "./game-menu-dialog";

/** What the buttons need from the game. */
interface PlayedGame {
  readonly engine: { readonly isOver: boolean };
  restart(): void;
  /** The player leaves the game's page. */
  onLeave(result: "exit" | "home"): void;
}

/** Handles the buttons on the canvas of all classic games. */
export async function pressGameBtn(type: GameBtnType, game: PlayedGame, page: LifecycleStore): Promise<void> {
  // A page that is closing ignores further taps.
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

/** For players without the prop or enough coins for it: offers one for a video, or opens the shop. */
const offer = (property: GameProp): Promise<void> =>
  openIfStillHere(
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
