import type { Page } from "playwright-core";
import { expect, inject, test } from "vitest";
import { DateTimeUtils } from "../../src/base/calendar";
import { centreOf } from "../../src/canvas/geometry";
import { traySlots } from "../../src/puzzle/canvas/tray/tray-slots";
import { Hand, waitForGame } from "./hand";
import { Phone } from "./phone";

/** All of every piece is worth collecting. */
const generous = { game_challenge_config: JSON.stringify({ candidates: [1] }) };
const stored = {
  // Today's reward would cover home.
  signin_last_time: `${Date.now()}`,
  pref_accepted_privacy: "true",
  daily_user_guide: "false",
  local_cache: JSON.stringify({ remote_config_local_cache: generous }),
};
const bar = { rows: 1, cols: 5 };
const single = { rows: 1, cols: 1 };

/** Opens a page of the game where every tray holds two bars of five cells and a single one. */
async function open(path: string): Promise<Page> {
  const page = await new Phone({ stored }).open("about:blank");
  await page.addInitScript(() => {
    Math.random = () => 0.95;
  });
  await page.goto(new URL(path, inject("address")).href);
  return page;
}

/** Wins the challenge that the page has just said what to collect for, and takes its coins. */
async function win(page: Page): Promise<void> {
  await waitForGame(page);
  const hand = new Hand(page, { width: 390, height: 844 });
  const [left, middle, right] = traySlots(hand.layout).slots;
  for (const row of [0, 1]) {
    await hand.lay(centreOf(left), bar, { row, col: 0 });
    await hand.lay(centreOf(middle), bar, { row, col: 5 });
    if (row === 0) await hand.lay(centreOf(right), single, { row: 5, col: 0 });
  }
  await page.getByText("Succeeded").first().waitFor();
  await page.getByRole("button", { name: "Claim", exact: true }).click();
}

const picture = ".route:not([inert]) .challenge-reward";

test("a won challenge pays, stands in the calendar, and earns the month's first picture", async () => {
  const page = await open("/");
  const greeting = page.evaluate(comeAndGo, ".daily-begin");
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

test("a picture that the last month has earned flies to the other ones", async () => {
  const today = new Date();
  const lastMonth = new Date(today.getFullYear(), today.getMonth(), 0);
  const page = await open(`/challenge/v2/${DateTimeUtils.yyyyMMddNum(lastMonth)}`);
  await page.evaluate(comeAndGo, ".daily-begin");
  await win(page);
  const flights = await page.locator(picture).evaluate((overlay: HTMLElement) => {
    overlay.click();
    const animations = overlay.querySelector("img")?.getAnimations() ?? [];
    return animations.filter((animation) => !(animation instanceof CSSAnimation)).length;
  });
  expect(flights).toBe(1);
});

/** Runs in the page, which sees in each frame what a busy machine may miss from outside. */
const comeAndGo = (selector: string) =>
  new Promise<void>((resolve) => {
    let hasCome = false;
    const look = () => {
      const isThere = document.querySelector(selector) !== null;
      if (hasCome && !isThere) return resolve();
      hasCome = isThere;
      requestAnimationFrame(look);
    };
    look();
  });
