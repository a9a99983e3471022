import { expect, test } from "vitest";
import { centreOf } from "../../src/canvas/geometry";
import { CasualGameEngine } from "../../src/jigsaw/engine/casual-game-engine";
import { guideLevel } from "../../src/jigsaw/rules/casual-levels";
import { traySlots } from "../../src/puzzle/canvas/tray/tray-slots";
import { Hand, waitForGame } from "./hand";
import { JigsawHand } from "./jigsaw-hand";
import { Phone } from "./phone";

test("a new player learns to fill a picture, a line, several lines, and to turn a piece", async () => {
  const viewport = { width: 390, height: 844 };
  const phone = new Phone({ viewport });
  const page = await phone.open("/guide");
  const hand = new Hand(page, viewport);
  const slot = centreOf(traySlots(hand.layout, false).slots[1]);
  const says = (text: string) => page.getByText(text).waitFor();

  await says("Jigsaw Mode");
  const jigsaw = new CasualGameEngine({}, () => 0);
  jigsaw.start(guideLevel());
  await waitForGame(page);
  await new JigsawHand(page, viewport).placeNext(jigsaw, false);

  await says("Place the");
  await page.locator(".guide-board[data-leaving]").waitFor({ state: "detached" });
  await waitForGame(page);
  await hand.lay(slot, { rows: 1, cols: 1 }, { row: 5, col: 4 });
  await says("Clear multiple lines");
  await hand.lay(slot, { rows: 3, cols: 3 }, { row: 4, col: 3 });
  await says("to help you");
  // The turning prop lies under the board's left edge.
  const { propRow } = hand.layout;
  if (propRow) await hand.tap({ x: propRow.left + propRow.height, y: propRow.top + propRow.height / 2 });
  await hand.tap(slot);
  await hand.lay(slot, { rows: 3, cols: 3 }, { row: 4, col: 5 });
  await page.locator(".lesson").waitFor({ state: "detached" });
  expect((await hand.look())?.pieces.map(String)).toEqual(["1-1,1|1,1", "1-1,0|1,1", "1-1|1|1", "0-1"]);
});
