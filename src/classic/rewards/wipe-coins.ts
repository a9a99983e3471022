import { turn } from "../../base/frames";
import type { Rect } from "../../canvas/geometry";
import { AddCoinWidget } from "../../kit/visual-feast/add-coin-widget";
import { middleOfWipe } from "../../puzzle/canvas/praise/score-dialogs";
import type { PuzzleGame } from "../../puzzle/canvas/puzzle-game";
import type { WipedData } from "../../puzzle/rules/wiped-data";
import type { MiddleOffer } from "./middle-offer";

const coin = "assets/images/game_over/coin.webp";

/** Lets a big wipe's coins fly off the board: the paid ones to the counter, the others to the offer. */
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
    // Drawn on the game's canvas, which is animating anyway.
    const paid = places.coin && game.fly(coin, wiped.lineCount, { from, target: places.coin });
    await turn();
    // Starts below the praise, which covers two cells.
    const beneath = { x: from.x, y: Math.min(from.y + 2.3 * cellWidth, boardRect.top + boardRect.height) };
    const offered = placeOn(page, ".middle-offer-coin");
    void AddCoinWidget.runAnimation(page, coin, offer.wipeCoins, { from: beneath, target: offered });
    await paid;
  }
  offer.play.countCoins(wiped.lineCount);
}

/** The final place of an element that is still animating. */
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
