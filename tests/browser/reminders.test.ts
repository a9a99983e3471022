import type { Page } from "playwright-core";
import { expect, inject, test } from "vitest";
import { lostGame } from "../support/lost-game";
import { Hand } from "./hand";
import { Phone } from "./phone";

interface App {
  Capacitor: {
    Plugins: { LocalNotifications?: { notifyListeners(name: string, event: object): Promise<void> } };
  };
}

/** Opens the endless game as in a phone's app, but that the browsers' side of each plugin answers. */
async function openApp(page: Page): Promise<void> {
  await page.addInitScript(() => Object.assign(globalThis, { CapacitorCustomPlatform: { name: "phone" } }));
  await page.goto(`${inject("address")}/endless`);
}

async function tapReminder(page: Page): Promise<void> {
  await page.waitForFunction(() => "LocalNotifications" in (globalThis as unknown as App).Capacitor.Plugins);
  await page.evaluate(() =>
    (globalThis as unknown as App).Capacitor.Plugins.LocalNotifications?.notifyListeners(
      "localNotificationActionPerformed",
      { actionId: "tap", notification: { id: 20, title: "", body: "" } },
    ),
  );
  await page.waitForURL("**/");
}

test("a tapped reminder leads home out of a game, which waits as it was left", async () => {
  const page = await new Phone().open();
  await openApp(page);
  const hand = new Hand(page, { width: 390, height: 844 });
  await hand.sitDown();
  const left = await hand.playOne();
  await tapReminder(page);
  await page.locator(".game-canvas").waitFor({ state: "detached" });
  expect(await hand.look()).toEqual(left);
});

test("a lost game makes its offer again to whom a reminder has led away from it", async () => {
  const page = await new Phone().open();
  const lost = JSON.stringify(lostGame);
  await page.evaluate((game) => localStorage.setItem("CapacitorStorage.current_game_v1", game), lost);
  await openApp(page);
  await page.locator(".revive-watch").waitFor();
  await tapReminder(page);
  await page.locator(".game-canvas").waitFor({ state: "detached" });
  await page.goto(`${inject("address")}/endless`);
  await page.locator(".revive-watch").waitFor();
});
