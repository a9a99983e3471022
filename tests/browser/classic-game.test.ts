/*
 * These tests play the endless game on its canvas through a hand that finds pieces and places
 * them. They follow a game through its loss, a revive, a completed round and a killed browser.
 * Stored games put the player just before the interesting moment, and what the hand sees
 * afterwards is compared with what was expected.
 */
import { expect, test } from "vitest";
import { BlockData } from "../../src/puzzle/rules/block-data";
import { emptyGame } from "../../src/puzzle/rules/game-data";
import { lostGame } from "../support/lost-game";
import { whenStored } from "./database";
import { Hand } from "./hand";
import { KillablePhone, Phone } from "./phone";

const size = { width: 390, height: 844 };

/** Declines the revive, and starts a new game. */
async function startNewGame(hand: Hand): Promise<void> {
  await hand.page.locator(".revive").getByRole("button", { name: "Cancel" }).click();
  await hand.page.getByRole("button", { name: "New game" }).click();
  // The new game may take a few frames to appear, and until then the hand sees the old one or
  // nothing.
  await expect.poll(async () => (await hand.look())?.step).toBe(0);
}

test("a game can be played to its end, and a new one can be started", async () => {
  const hand = new Hand(await new Phone().open("/endless"), size);
  await hand.waitUntilReady();
  // Each call makes one move, and gives nothing once no piece fits, which ends the loop.
  while (await hand.playOne());
  await startNewGame(hand);
});

test("a lost game continues after a video, and can't be revived again", async () => {
  const viewport = { width: 360, height: 640 };
  // Most cells need two wipes, so that the revive makes room for only two pieces.
  const currentBoardData = lostGame.currentBoardData.map(
    ({ count }, index) => new BlockData([22, 33, 44, 55].includes(index) ? 1 : 2 * count),
  );
  // Doubling turns a count of 1 into 2 and leaves empty cells at 0. Only the four listed cells go
  // with a single wipe.
  const stored = { current_game_v1: JSON.stringify({ ...lostGame, currentBoardData }) };
  const page = await new Phone({ viewport, stored }).open("/endless");
  const hand = new Hand(page, viewport);
  await page.clock.install();
  await page.locator(".revive").waitFor();
  // The offer doesn't expire while the phone is held sideways.
  await page.setViewportSize({ width: 640, height: 360 });
  await page.locator(".rotate-sign").waitFor();
  // Ten seconds of the page's time pass at once, and every timer in them fires. The offer must
  // still be there when the phone is upright again.
  await page.clock.runFor(10_000);
  await page.setViewportSize(viewport);
  await page.locator(".revive-watch").click();
  await page.locator(".stand-in").waitFor();
  await page.locator(".stand-in").waitFor({ state: "detached" });
  expect((await hand.playOne())?.score).toBeGreaterThan(300);
  expect(await hand.playOne()).toBeUndefined();
  await startNewGame(hand);
});

test("the buttons of a completed round take no taps before they are visible", async () => {
  // The stored score is so close to the end of the round that a single move completes it.
  const stored = { current_game_v1: JSON.stringify({ ...emptyGame, score: 199 }) };
  const page = await new Phone({ stored }).open("/endless");
  const hand = new Hand(page, size);
  await hand.waitUntilReady();
  // The page records the button's visibility in every frame, because a short hidden phase could be
  // missed from outside. A set keeps the order in which values were added, so the result also
  // proves that hidden came first.
  await page.evaluate(() => {
    const seen = new Set<string>();
    const look = () => {
      const goOn = document.querySelector(".round-reward-continue");
      if (goOn) seen.add(getComputedStyle(goOn).visibility);
      requestAnimationFrame(look);
    };
    look();
    Object.assign(window, { seen });
  });
  await hand.playOne();
  await expect.poll(() => page.evaluate("[...seen]")).toEqual(["hidden", "visible"]);
});

test("after the browser is killed, the game continues after the last move", async () => {
  const phone = new KillablePhone();
  const page = await phone.open("/endless");
  const hand = new Hand(page, size);
  await hand.waitUntilReady();
  await hand.playOne();
  const before = await hand.playOne();
  // Without this wait, the browser could be killed before the second move is written, and the game
  // would rightly continue one step earlier.
  await whenStored(page);
  await phone.kill();

  const later = new Hand(await phone.open("/endless"), size);
  await later.waitUntilReady();
  const after = await later.look();
  // Two moves were made before the kill, so the restored game is at step 2, and the next move
  // leads to 3.
  expect(after?.step).toBe(2);
  expect(String(after?.board)).toBe(String(before?.board));
  expect(String(after?.pieces)).toBe(String(before?.pieces));
  expect((await later.playOne())?.step).toBe(3);
});
