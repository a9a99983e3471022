import type { Page } from "playwright-core";
import { expect, inject, test } from "vitest";
import { lostGame } from "../support/lost-game";
import { Hand } from "./hand";
import { Phone } from "./phone";

/** Opens the endless game as in a phone app, with the plugins' browser implementations. */
async function openApp(page: Page): Promise<void> {
  await page.addInitScript(() => {
    let tapReminder = () => {};
    // The promise remembers the tap, so a listener is called whether it was added before or after
    // it.
    const tapped = new Promise<void>((resolve) => {
      // This runs at once, so the variable already holds the resolver when it is put on window
      // below.
      tapReminder = resolve;
    });
    const Capacitor = {
      PluginHeaders: [{ name: "LocalNotifications", methods: [{ name: "addListener" }] }],
      // Phones deliver a tap once the app listens.
      nativeCallback(
        _plugin: string,
        _method: string,
        { eventName }: { eventName: string },
        listener: () => void,
      ) {
        // Other events are accepted, but their listeners are never called.
        if (eventName === "localNotificationActionPerformed") void tapped.then(listener);
      },
    };
    // Browsers log an error if a page vibrates before the first touch; phones don't.
    Navigator.prototype.vibrate = () => true;
    Object.assign(window, { CapacitorCustomPlatform: { name: "phone" }, Capacitor, tapReminder });
  });
  await page.goto(`${inject("address")}/endless`);
}

async function tapReminder(page: Page): Promise<void> {
  // The text is evaluated in the page, where this name means the resolver on window and not the
  // function around it.
  await page.evaluate("tapReminder()");
  await page.waitForURL("**/");
}

test("a tapped reminder leads from a game to home, and the game is kept", async () => {
  const page = await new Phone().open("about:blank");
  await openApp(page);
  const hand = new Hand(page, { width: 390, height: 844 });
  await hand.waitUntilReady();
  const left = await hand.playOne();
  await tapReminder(page);
  await page.locator(".game-canvas").waitFor({ state: "detached" });
  // The canvas is gone by now, so this compares what was kept with the state after the last move.
  expect(await hand.look()).toEqual(left);
});

test("after a reminder has led away from a lost game, the revive is offered again", async () => {
  const stored = { current_game_v1: JSON.stringify(lostGame) };
  const page = await new Phone({ stored }).open("about:blank");
  await openApp(page);
  await page.locator(".revive-watch").waitFor();
  await tapReminder(page);
  await page.locator(".game-canvas").waitFor({ state: "detached" });
  // Stored texts are written only into an empty storage, so this visit doesn't get the lost game
  // from the test again. It has to come from what the game kept.
  await page.goto(`${inject("address")}/endless`);
  await page.locator(".revive-watch").waitFor();
});
