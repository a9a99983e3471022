/*
 * Checks what players see while pictures are still on their way. Pictures are delayed by a route
 * on the whole browser context, which is added after a first page has loaded at normal speed. The
 * first test also installs two scripts that run before the game's code: one stretches its
 * timeouts, the other notes unfinished pictures in window.missing, which is read at the end. The
 * second leaves a tab during loading and returns to it.
 */
import type { Page } from "playwright-core";
import { expect, inject, test } from "vitest";
import { Phone } from "./phone";

const slowDownPictures = (page: Page) =>
  page.context().route("**/assets/images/**", async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 400));
    // The page may have been left during the delay. Continuing the request then fails, which
    // doesn't matter here.
    await route.continue().catch(() => {});
  });

/** Runs in the page, which stops waiting for pictures after three seconds: too short for a busy machine. */
function extendTimeouts(): void {
  const { now } = Date;
  // The originals are kept in local names, because the replacements below call them and would
  // otherwise call themselves.
  const { setTimeout } = window;
  const start = now();
  // The clock runs at a hundredth of its speed, so three real seconds look like 30 milliseconds.
  Date.now = () => start + (now() - start) / 100;
  // Only timers over two seconds are stretched: 3000 becomes 300,000 milliseconds, while one of
  // 400 is unchanged and animations can go on.
  const after = (act: () => void, time = 0) => setTimeout(act, time > 2000 ? 100 * time : time);
  Object.assign(window, { setTimeout: after });
}

test("on a slow network, no page, tab or dialog appears before its pictures have loaded", async () => {
  const phone = new Phone({ isNew: true });
  const page = await phone.open("/settings");
  await slowDownPictures(page);
  await page.addInitScript(extendTimeouts);
  await page.addInitScript(() => {
    const missing = new Set<string>();
    // Looks again in every frame, since a picture may be visible too early for only a moment. The
    // set keeps each address once.
    const look = () => {
      for (const picture of document.querySelectorAll<HTMLImageElement>("img, [aria-busy=true]")) {
        const isSeen = picture.checkVisibility({ checkOpacity: true, checkVisibilityCSS: true });
        // Busy elements that aren't images have neither complete nor src, so they count as missing
        // for as long as they are visible, under the name "a game".
        if (isSeen && !picture.complete) missing.add(picture.src ?? "a game");
      }
      requestAnimationFrame(look);
    };
    requestAnimationFrame(look);
    Object.assign(window, { missing });
  });
  await page.goto(new URL("/", page.url()).href);

  await page.getByRole("button", { name: "Skip" }).click();
  await page.locator(".game-mode").last().getByRole("button", { name: "Play" }).click();
  // The lesson stays visible until the game is ready.
  await page.waitForURL("**/endless");
  await page.locator(".route:not([inert]) .game-canvas").waitFor();
  await page.goBack();
  // Dialogs that open by themselves may appear at any moment.
  await page.addLocatorHandler(
    page.locator(".route:not([inert]) .dialog-close"),
    (button) => button.click(),
    {
      noWaitAfter: true,
    },
  );
  for (const [tab, content] of [
    ["Shop", ".shop-item-picture"],
    ["Awards", ".awards-shelves"],
    ["Ranking", ".country-flag"],
  ] as const) {
    await page.getByRole("tab", { name: tab }).click();
    await page.locator(`.main-tabs-page > :not([inert]) ${content}`).first().waitFor();
  }
  expect(await page.evaluate(() => [...(window as never as { missing: Set<string> }).missing])).toEqual([]);
});

test("a tab that was left while it was loading appears when the player returns to it", async () => {
  const page = await new Phone().open("about:blank");
  // The handler never answers, so the shop's script stays on its way for the whole test.
  await page.route(/purchase-page.*js$/, () => {});
  await page.goto(`${inject("address")}/settings`);
  await page.locator(".settings").waitFor();
  await page.goBack();
  // A dialog that opens by itself may cover the tabs.
  const tap = (name: string) => page.getByRole("tab", { name }).dispatchEvent("click");
  await slowDownPictures(page);
  await tap("Awards");
  // Being attached is enough: the tab is to be left while its pictures are still loading.
  await page.locator(".awards").waitFor({ state: "attached" });
  await tap("Shop");
  // Well over the 400 milliseconds for a picture, so that the awards can finish loading while
  // another tab is selected.
  await page.waitForTimeout(1500);
  await tap("Awards");
  await page.locator(".main-tabs-page > :not([inert]) .awards").waitFor();
});
