/*
 * These tests win daily challenges by real drags, and check the coins, the calendar and the
 * picture that follow. Stored settings and a fixed random number make every tray the same, so the
 * winning moves can be written down in advance. Short-lived elements are watched from inside the
 * page. The last test checks that a challenge survives a page that can't be loaded.
 */
import type { Page } from "playwright-core";
import { expect, inject, test } from "vitest";
import { DateTimeUtils } from "../../src/base/calendar";
import { centreOf } from "../../src/canvas/geometry";
import { traySlots } from "../../src/puzzle/canvas/tray/tray-slots";
import { Hand, waitForGame } from "./hand";
import { Phone } from "./phone";

/** Every piece contains items to collect. */
const generous = { game_challenge_config: JSON.stringify({ candidates: [1] }) };
const stored = {
  // The daily reward would cover home.
  signin_last_time: `${Date.now()}`,
  pref_accepted_privacy: "true",
  daily_user_guide: "false",
  local_cache: JSON.stringify({ remote_config_local_cache: generous }),
};
const bar = { rows: 1, cols: 5 };
const single = { rows: 1, cols: 1 };

/** Opens a page with fixed random numbers: every tray has two bars of five cells, and a single cell. */
async function open(path: string): Promise<Page> {
  const page = await new Phone({ stored }).open("about:blank");
  // The script runs in each new document before the page's own scripts, so it has to be added
  // before the game is opened.
  await page.addInitScript(() => {
    Math.random = () => 0.95;
  });
  await page.goto(new URL(path, inject("address")).href);
  return page;
}

/** Wins the challenge after its goal has been shown, and claims the coins. */
async function win(page: Page): Promise<void> {
  await waitForGame(page);
  const hand = new Hand(page, { width: 390, height: 844 });
  const [left, middle, right] = traySlots(hand.layout).slots;
  // Two bars fill columns 0 to 4 and 5 to 9, and so complete a row. After the first row, the
  // single cell is placed too, which empties the tray and brings new bars. The second row reaches
  // the goal, so its single cell can stay.
  for (const row of [0, 1]) {
    await hand.dragToBoard(centreOf(left), bar, { row, col: 0 });
    await hand.dragToBoard(centreOf(middle), bar, { row, col: 5 });
    if (row === 0) await hand.dragToBoard(centreOf(right), single, { row: 5, col: 0 });
  }
  await page.getByText("Succeeded").first().waitFor();
  await page.getByRole("button", { name: "Claim", exact: true }).click();
}

const picture = ".route:not([inert]) .challenge-reward";

test("a won challenge pays coins, is marked in the calendar, and earns the month's first picture", async () => {
  const page = await open("/");
  // The watcher must run before the click, or the greeting could be gone before anyone looks. It
  // is therefore awaited only afterwards.
  const greeting = page.evaluate(appearAndDisappear, ".daily-begin");
  await page.locator(".challenge-card-play").click();
  await greeting;
  await win(page);

  await page.locator(picture).click();
  await page.getByText("Come back tomorrow").waitFor();
  await page.locator(".challenge-card header button").first().click();
  await page.getByAltText("✓").waitFor();
  const coins = await page.evaluate(
    () => JSON.parse(localStorage.getItem("CapacitorStorage.local_cache") ?? "").config_coin_balance,
  );
  expect(coins).toBe(20);
});

test("a picture earned for last month flies to the others", async () => {
  const today = new Date();
  // Day 0 is the last day of the month before: in March 2027 this gives 28 February, and in
  // January 31 December of the previous year.
  const lastMonth = new Date(today.getFullYear(), today.getMonth(), 0);
  const page = await open(`/challenge/v2/${DateTimeUtils.yyyyMMddNum(lastMonth)}`);
  await page.evaluate(appearAndDisappear, ".daily-begin");
  await win(page);
  // The click and the count happen in one call, so the flight can't end in between. Keyframe
  // animations from style sheets are left out, as they would run without a flight too.
  const flights = await page.locator(picture).evaluate((overlay: HTMLElement) => {
    overlay.click();
    const animations = overlay.querySelector("img")?.getAnimations() ?? [];
    return animations.filter((animation) => !(animation instanceof CSSAnimation)).length;
  });
  expect(flights).toBe(1);
});

/** Runs in the page, in each frame: from outside, a busy machine could miss the element. */
const appearAndDisappear = (selector: string) =>
  new Promise<void>((resolve) => {
    // This holds what the previous frame saw. The promise resolves in the first frame without the
    // element that follows one with it, so an element that hasn't appeared yet doesn't count as
    // gone.
    let hasAppeared = false;
    const look = () => {
      const isThere = document.querySelector(selector) !== null;
      if (hasAppeared && !isThere) return resolve();
      hasAppeared = isThere;
      requestAnimationFrame(look);
    };
    look();
  });

test("a challenge goes on if a page that the player opens from it can't be loaded, even at the second try", async () => {
  const phone = new Phone({ stored });
  const page = await phone.open("about:blank");
  await page.route(/purchase-page.*js$/, (route) =>
    route.request().resourceType() === "script" ? route.abort() : route.continue(),
  );
  await page.goto(`${inject("address")}/challenge/v2/20270101`);
  await waitForGame(page);
  const toast = page.getByText("Loading failed");
  // Every document has its own time origin. The same value at the end proves that the page hasn't
  // been reloaded, which would have interrupted the challenge.
  const start = await page.evaluate(() => performance.timeOrigin);
  for (let tap = 0; tap < 2; tap++) {
    await page.getByRole("button", { name: "Coins:" }).click();
    await toast.waitFor();
    // The message must be gone before the next tap, or the second round would find the first one.
    await toast.waitFor({ state: "detached" });
  }
  expect(await page.evaluate(() => performance.timeOrigin)).toBe(start);
  phone.errors.length = 0;
});
