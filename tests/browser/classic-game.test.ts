import { expect, test } from "vitest";
import { BlockData } from "../../src/puzzle/rules/block-data";
import { emptyGame } from "../../src/puzzle/rules/game-data";
import { lostGame } from "../support/lost-game";
import { whenStored } from "./database";
import { Hand } from "./hand";
import { MortalPhone, Phone } from "./phone";

const size = { width: 390, height: 844 };

/** Gives a lost game up for the next one. */
async function beginAnew(hand: Hand): Promise<void> {
  await hand.page.locator(".revive").getByRole("button", { name: "Cancel" }).click();
  await hand.page.getByRole("button", { name: "New game" }).click();
  await expect.poll(async () => (await hand.look())?.step).toBe(0);
}

test("a whole game is played to its end, and the next one begins", async () => {
  const hand = new Hand(await new Phone().open("/endless"), size);
  await hand.sitDown();
  while (await hand.playOne());
  await beginAnew(hand);
});

test("a lost game goes on for a video, and when it is lost again another one begins", async () => {
  const viewport = { width: 360, height: 640 };
  // A revive makes room for two pieces: most cells need two wipes.
  const currentBoardData = lostGame.currentBoardData.map(
    ({ count }, index) => new BlockData([22, 33, 44, 55].includes(index) ? 1 : 2 * count),
  );
  const stored = { current_game_v1: JSON.stringify({ ...lostGame, currentBoardData }) };
  const page = await new Phone({ viewport, stored }).open("/endless");
  const hand = new Hand(page, viewport);
  await page.clock.install();
  await page.locator(".revive").waitFor();
  // The offer outlasts a phone that is held sideways.
  await page.setViewportSize({ width: 640, height: 360 });
  await page.locator(".turn-sign").waitFor();
  await page.clock.runFor(10_000);
  await page.setViewportSize(viewport);
  await page.locator(".revive-watch").click();
  await page.locator(".stand-in").waitFor();
  await page.locator(".stand-in").waitFor({ state: "detached" });
  expect((await hand.playOne())?.score).toBeGreaterThan(300);
  expect(await hand.playOne()).toBeUndefined();
  await beginAnew(hand);
});

test("what a completed round offers takes no taps before it can be seen", async () => {
  const stored = { current_game_v1: JSON.stringify({ ...emptyGame, score: 199 }) };
  const page = await new Phone({ stored }).open("/endless");
  const hand = new Hand(page, size);
  await hand.sitDown();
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

test("a killed browser takes the game up where the last move left it", async () => {
  const phone = new MortalPhone();
  const page = await phone.open("/endless");
  const hand = new Hand(page, size);
  await hand.sitDown();
  await hand.playOne();
  const before = await hand.playOne();
  await whenStored(page);
  await phone.kill();

  const later = new Hand(await phone.open("/endless"), size);
  await later.sitDown();
  const after = await later.look();
  expect(after?.step).toBe(2);
  expect(String(after?.board)).toBe(String(before?.board));
  expect(String(after?.pieces)).toBe(String(before?.pieces));
  expect((await later.playOne())?.step).toBe(3);
});
