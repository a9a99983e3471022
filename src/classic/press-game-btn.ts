import { Injector } from "../base/injector";
import { SoundUtil } from "../feedback/sound-util";
import type { LifecycleStore } from "../navigation/lifecycle-store";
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
  Injector.provide(SoundUtil).playOnClick();
  if (type === "back") leave(game, "exit");
  // A game that is over is about to show its own dialog.
  if (game.engine.isOver) return;
  if (type === "task") void Injector.provide(RouteUtils).push(routePaths.task.path());
  if (type === "coin") openShop();
  if (type === "rotateProperty") await offer("rotate", page);
  if (type === "refreshProperty") await offer("refresh", page);
  if (type !== "menu") return;
  const result = await showGameMenuDialog();
  if (result === "restart") game.restart();
  if (result === "home") leave(game, "home");
}

async function offer(property: "rotate" | "refresh", page: LifecycleStore): Promise<void> {
  const { offerProperty } = await import("../shop/property-exchange-dialog");
  await offerProperty(property, () => page.isInFront);
}

function leave(game: PlayedGame, result: "exit" | "home"): void {
  game.onLeave(result);
  Injector.provide(RouteUtils).pop();
}
