import { turn } from "../../base/frames";
import type { Rect } from "../../canvas/geometry";
import { AddCoinWidget } from "../../kit/visual-feast/add-coin-widget";
import { middleOfWipe } from "../../puzzle/canvas/praise/score-dialogs";
import type { PuzzleGame } from "../../puzzle/canvas/puzzle-game";
import type { WipedData } from "../../puzzle/rules/wiped-data";
import type { MiddleOffer } from "./middle-offer";

const coin = "assets/images/game_over/coin.webp";

/** A big wipe's coins leave the board: those that it has paid for the counter, the others for the offer. */
export async function showWipeCoins(
  game: PuzzleGame,
  page: HTMLElement | null,
  offer: MiddleOffer,
  wiped: WipedData,
): Promise<void> {
  await turn();
  // The page may have been closed.
  if (!page?.isConnected) return;
  offer.addWipe(wiped.lineCount);
  await turn();
  const { objects, places } = game;
  if (objects && places) {
    const { layout } = objects.scene;
    const { boardRect, cellWidth } = layout;
    const from = middleOfWipe(layout, wiped);
    const offered = placeOn(page, ".middle-offer-coin");
    // Over the board, the game's own canvas moves already.
    const paid = places.coin && game.fly(coin, wiped.lineCount, { from, target: places.coin });
    await turn();
    // The praise stands there, and reaches two cells down.
    const beneath = { x: from.x, y: Math.min(from.y + 2.3 * cellWidth, boardRect.top + boardRect.height) };
    void AddCoinWidget.runAnimation(page, coin, offer.wipeCoins, { from: beneath, target: offered });
    await paid;
  }
  offer.play.countCoins(wiped.lineCount);
}

/** Where an element will stand that is still growing. */
function placeOn(page: HTMLElement, selector: string): Rect | undefined {
  const element = page.querySelector<HTMLElement>(selector);
  if (!element) return undefined;
  let { offsetLeft: left, offsetTop: top, offsetParent: box } = element;
  while (box instanceof HTMLElement && box !== page) {
    left += box.offsetLeft + box.clientLeft;
    top += box.offsetTop + box.clientTop;
    box = box.offsetParent;
  }
  return { left, top, width: element.offsetWidth, height: element.offsetHeight };
}
