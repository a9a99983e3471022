/*
 * These tests drive the built game in a real browser and check what the browser itself decides:
 * history, the theme colour and loading over a bad network. Network tests open about:blank first,
 * register their routes there and only then go to the game, so that even its first requests pass
 * through them. Requests are lost or held on purpose, and the tests then wait for what the player
 * would see.
 */
import type { Route } from "playwright-core";
import { expect, inject, test } from "vitest";
import { Phone } from "./phone";

test("an address opens its page on top of home, and the back button leads to home", async () => {
  const phone = new Phone();
  const page = await phone.open("/endless?from=elsewhere");
  // The daily reward opens on home after a while.
  await page.addLocatorHandler(page.getByRole("dialog"), (dialog) =>
    dialog.getByRole("button", { name: "Cancel" }).click(),
  );
  await page.locator(".game-canvas").waitFor();
  expect(new URL(page.url()).pathname).toBe("/endless");

  await page.goBack();
  await page.getByRole("button", { name: /classic/i }).waitFor();
  expect(new URL(page.url()).pathname).toBe("/");
  // Detached means that the canvas has left the document, so the next wait for this selector can
  // only find the canvas of a new game.
  await page.locator(".game-canvas").waitFor({ state: "detached" });

  await page.getByRole("button", { name: /classic/i }).click();
  await page.locator(".game-canvas").waitFor();
  // A reload keeps the history entry, so the back button must still lead home afterwards.
  await page.reload();
  await page.locator(".game-canvas").waitFor();
  await page.goBack();
  await page.getByRole("button", { name: /classic/i }).waitFor();
});

test("the browser's bar has the colour of the page, which depends on the skin", async () => {
  const page = await new Phone({ stored: { current_theme: "normal" } }).open("/endless");
  const barColour = () => page.locator("meta[name=theme-color]").first().getAttribute("content");
  await page.locator(".game-canvas").waitFor();
  await expect.poll(barColour).toBe("#f4f4fcff");
  await page.goBack();
  await expect.poll(barColour).toBe("#301658");
  await page.getByRole("button", { name: "Setting" }).click();
  await expect.poll(barColour).toBe("rgb(31, 77, 179)");
  await page.getByRole("button", { name: "Theme" }).click();
  await page.getByRole("radio", { name: "colorful" }).click();
  await expect.poll(barColour).toBe("rgb(77, 34, 141)");
  await expect.poll(() => page.locator("meta[name=theme-color]").count()).toBe(2);
});

test("a new player can play even if a picture and a language never load", async () => {
  const phone = new Phone({ locale: "de-DE" });
  const page = await phone.open("about:blank");
  // A handler that does nothing leaves its request pending, which differs from a failure: the page
  // never learns that the file is missing.
  await page.route(/reward_box|de_DE/, () => {});
  // By default, goto waits for the load event, so the pending requests mustn't hold that back
  // either.
  await page.goto(`${inject("address")}/endless`);
  await page.waitForFunction(() => performance.getEntriesByName("playable").length > 0);
});

/** What can happen to a single request in a bad network. */
const losses: Record<string, (route: Route) => unknown> = {
  fails: (route) => route.abort(),
  "is never answered": () => {},
  "is answered with another page": (route) => route.fulfill({ contentType: "text/html", body: "Sign in" }),
};

test.each([
  ["index-.*js", "fails"],
  ["index-.*css", "fails"],
  ["index-.*js", "is never answered"],
  ["main-tab-page-.*js", "is never answered"],
  ["game-page-.*js", "is never answered"],
  ["game-page-.*css", "is never answered"],
  ["game-page-.*css", "is answered with another page"],
])("a player who taps again can play if a request for %s %s", async (file, loss) => {
  const phone = new Phone({ stored: { signin_last_time: `${Date.now()}` } });
  const page = await phone.open("about:blank");
  await page.clock.install();
  // Only the first matching request is lost. The flag is set before anything is awaited, so a
  // second request that comes meanwhile already goes through.
  let isLost = false;
  await page.route(new RegExp(file), async (route) => {
    const isFirst = !isLost;
    isLost = true;
    await (isFirst ? losses[loss]?.(route) : route.continue());
  });
  // A script or style sheet that is never answered would hold back the load event, and goto would
  // wait for it in vain.
  await page.goto(inject("address"), { waitUntil: "commit" });
  const button = page.getByRole("button", { name: /classic/i });
  // A sheet without rules counts as not loaded, so a game that is visible but unstyled doesn't
  // pass.
  const isStyled = () => Array.from(document.styleSheets).every(({ cssRules }) => cssRules.length > 0);
  const isPlaying = async () => {
    if (await page.locator(".game-canvas").isVisible()) return page.evaluate(isStyled);
    // The page may reload during the tap.
    if (await button.isVisible()) await button.click({ timeout: 1000 }).catch(() => {});
    // Each failed look skips five seconds of the page's time, so its timeouts run out without a
    // real wait.
    await page.clock.fastForward(5000);
    return false;
  };
  await expect.poll(isPlaying).toBe(true);
  expect(isLost).toBe(true);
  phone.errors.length = 0;
});

test.each(["late", "at the second try"])(
  "a language that arrives %s replaces English on open pages",
  async (when) => {
    const phone = new Phone({ locale: "de-DE" });
    const page = await phone.open("about:blank");
    const title = page.locator(".ranking h1");
    // With "late", the first request goes through. Otherwise it is aborted, and as the flag is
    // then cleared, the next one succeeds.
    let isLost = when !== "late";
    await page.route(/de_DE/, async (route) => {
      // The answer is held until the English title is visible, which proves that the language
      // replaces text on a page that is already open.
      await title.getByText("Leaderboard").waitFor();
      await (isLost ? route.abort() : route.continue());
      isLost = false;
    });
    await page.goto(`${inject("address")}/ranking`);
    await title.getByText("Bestenliste").waitFor();
    phone.errors.length = 0;
  },
);
