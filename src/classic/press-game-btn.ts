import { Injector } from "../base/injector";
import { SoundUtil } from "../feedback/sound-util";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import type { GameBtnType } from "../puzzle/canvas/game-screen";
import { showGameMenuDialog } from "./game-menu-dialog";
import type { GameStore } from "./game-store";

/** Where the canvas's buttons lead. */
export async function pressGameBtn(type: GameBtnType, store: GameStore): Promise<void> {
  Injector.provide(SoundUtil).playOnClick();
  if (type === "back") leave(store, "exit");
  // A game that is over is about to show its own dialog.
  if (store.engine.isOver) return;
  if (type === "task") void Injector.provide(RouteUtils).push(routePaths.task.path());
  if (type === "coin") openShop();
  if (type === "rotateProperty") await offer("rotate");
  if (type === "refreshProperty") await offer("refresh");
  if (type !== "menu") return;
  const result = await showGameMenuDialog();
  if (result === "restart") store.reStartGame({ replay: true });
  if (result === "home") leave(store, "home");
}

export const openShop = (): void => void Injector.provide(RouteUtils).push(routePaths.purchase.base);

async function offer(property: "rotate" | "refresh"): Promise<void> {
  const { offerProperty } = await import("../shop/property-exchange-dialog");
  await offerProperty(property);
}

function leave(store: GameStore, result: "exit" | "home"): void {
  void store.levels.didLeave(result);
  Injector.provide(RouteUtils).pop();
}
