/*
 * Drives the built game in a browser to check the testers' tools: how they are unlocked, and what
 * each one changes in the game. Most tests start from their own stored texts, unlock the tools
 * page through the settings, use a tool there, and then go back to home to see its effect. Pages
 * lie on top of each other as home, settings, tools, so the helpers have to open and leave them in
 * that order.
 */
import type { Page } from "playwright-core";
import { expect, inject, test } from "vitest";
import { DateTimeUtils, DateUtil } from "../../src/base/calendar";
import { afterPoints, generalDailyTask } from "../../src/daily/tasks/daily-task";
import { toolPaths } from "../../src/debug/tool-paths";
import { routePaths } from "../../src/navigation/route-paths";
import { testersCode, testersGame } from "./deployments";
import { Phone } from "./phone";
import { tapQuickly } from "./tap-quickly";

/**
 * The tests share this address, whose build has a code. The first test uses the injected address
 * instead, since it needs a build without one.
 */
const { address } = await testersGame();

const toolsPage = routePaths.debug.path();

const tapVersion = (page: Page) => tapQuickly(page.getByText("Version"), 11);

async function enterCode(page: Page, code: string): Promise<void> {
  await tapVersion(page);
  await page.getByLabel("Password").fill(code);
  await page.getByText("enter", { exact: true }).click();
  // The dialog closes after a wrong code too, so returning from here doesn't mean that the code
  // was accepted. Callers have to check what opened.
  await page.getByLabel("Password").waitFor({ state: "detached" });
}

/** Opens the settings as a player with these stored texts. */
async function openSettings(site: string, stored: Readonly<Record<string, string>> = {}): Promise<Page> {
  const page = await new Phone({ stored }).open(`${site}/settings`);
  await page.getByText("Version").waitFor();
  return page;
}

/** Opens the testers' page on top of the settings and home. */
async function openDebugPage(stored: Readonly<Record<string, string>> = {}): Promise<Page> {
  // Today's dialogs on home have already been shown.
  const now = Date.now();
  const greeted = {
    daily_reward_auto_show__time: `${now}`,
    signin_days: `[${DateUtil.dayNumber(now)}]`,
  };
  // The caller's texts are spread last, so a test can replace the greeting entries as well.
  const page = await openSettings(address, { ...greeted, ...stored });
  await enterCode(page, testersCode);
  // This text is on the tools page, so a code that wasn't accepted would fail here rather than
  // later in a test.
  await page.getByText("Data Viewer").waitFor();
  return page;
}

async function goHome(page: Page): Promise<void> {
  await page.goBack();
  // Each step back waits until the page it leaves is gone. Otherwise the second step could come
  // while the first is still under way.
  await page.locator(".debug-page").waitFor({ state: "detached" });
  await page.goBack();
  await page.locator(".settings").waitFor({ state: "detached" });
}

test("without a code in the deployment, the tools can't be opened", async () => {
  // The stored switch alone must not open the tools when the build has no code.
  const stored = { debug_enable: "true" };
  const page = await openSettings(inject("address"), stored);
  await tapVersion(page);
  expect(await page.getByRole("dialog").count()).toBe(0);
  expect(await page.getByText("Debug Page").count()).toBe(0);
  for (const path of [toolsPage, toolPaths.remoteConfig]) {
    await page.goto(inject("address") + path);
    // A refused link ends on home. The path is read only once, so home has to be there first.
    await page.getByRole("button", { name: "Classic" }).waitFor();
    expect(new URL(page.url()).pathname).toBe("/");
  }
});

test("with a code in the deployment, neither a wrong code nor a link opens the tools", async () => {
  const page = await openSettings(address);
  await enterCode(page, "654321");
  // A refused code leads to no page that could be awaited, so this gives a wrongly opened one a
  // second to change the path.
  await page.waitForTimeout(1000);
  expect(new URL(page.url()).pathname).toBe("/settings");
  await page.goto(address + toolsPage);
  await page.getByRole("button", { name: "Classic" }).waitFor();
  expect(new URL(page.url()).pathname).toBe("/");
});

test("testers can set their level, restart the jigsaw and get new tasks", async () => {
  const page = await openDebugPage({
    local_firestore_user_v1: JSON.stringify({ history: { highest: { score: 700 } } }),
    current_casual_game_index_local_v4: "6",
    casual_game_max_index_local_v4: "6",
    task_cur_daily_time: `${Date.now()}`,
    task_cur_daily_task: JSON.stringify(afterPoints(generalDailyTask(Math.random), 1000)),
  });
  const changeLevel = async (text: string) => {
    await page.getByText("Modify Level").click();
    // Without the exact match, any label that merely contains this word would be found too.
    await page.getByLabel("Level", { exact: true }).fill(text);
    await page.getByText("enter", { exact: true }).click();
  };
  const expectHistory = async (text: string) => {
    await page.getByText("Classic history").click();
    await page.getByText(text).waitFor();
    await page.getByText("ok", { exact: true }).click();
  };
  await changeLevel("5");
  // With level 5, all three figures equal the stored highest score of 700. Level 0 then has to
  // bring them all down to 0.
  await expectHistory("week:700 month:700 highest:700");
  await changeLevel("0");
  await expectHistory("week:0 month:0 highest:0");
  await changeLevel("12");
  // A level that isn't whole must be ignored: home still has to show level 12 below.
  await changeLevel("1.5");
  // The stored index counts from 0, so 6 is shown as level 7, and after the reset index 0 as level
  // 1.
  await page.getByText("Reset BlockJigsaw (level 7)").click();
  await page.getByText("Reset BlockJigsaw (level 1)").waitFor();
  await page.getByText("Reset Today Task").click();
  await goHome(page);
  await page.getByText("Lv 12").waitFor();
  await page.getByText("1 / 1000").waitFor();
  await page.goto(`${address}/task`);
  // Counting buttons doesn't wait for them, so the page has to be shown before the count of zero
  // means something.
  await page.getByText("Daily Tasks").waitFor();
  expect(await page.getByRole("button", { name: "Go" }).count()).toBe(0);
});

test("testers can set another date for the weekly event, and return to today", async () => {
  const page = await openDebugPage({
    game_over_count: "1",
    activity_level_index: "1/0/1",
    activity_first_show_at: "1",
  });
  await page.getByText("Debug (false)").click();
  // Until its pack has loaded, the event has a general name.
  const title = page.locator(".activity-btn .home-box-title", { hasNotText: "Garden Activity" });
  // The code isn't asked for again: once unlocked, the settings offer the tools page directly.
  const openAgain = async () => {
    await page.getByRole("button", { name: "Setting" }).click();
    await page.getByText("Debug Page").click();
  };
  await goHome(page);
  // The filter waits for a title with a letter or digit that isn't the general name. The text is
  // read just once, and everything below is compared with it.
  const today = await title.filter({ hasText: /\w/ }).innerText();

  await openAgain();
  const inAMonth = DateTimeUtils.yyyyMMddDateFormat(Date.now() + 30 * 24 * 60 * 60_000);
  await page.getByLabel("Activity date").fill(inAMonth);
  await page.getByText(`Activity date (${inAMonth})`).waitFor();
  await goHome(page);
  // The event of that date must have a title of its own, different from today's.
  await title.filter({ hasText: /\w/, hasNotText: today }).waitFor();

  // Progress is stored with that date.
  await title.click();
  const grow = page.getByRole("button", { name: "TEST NEXT LEVEL" });
  await grow.click();
  const reached = () =>
    page.evaluate(() => localStorage.getItem("CapacitorStorage.activity_level_index") ?? "");
  // The stored text starts as "1/0/1". One tap has to turn the middle number from 0 into 1, and
  // the last one has to be the chosen date's local midnight in seconds: a date text with a time
  // but no zone is read as local time, and dividing by 1000 removes the milliseconds. Storing may
  // lag behind the tap, hence the polling.
  await expect.poll(reached).toMatch(new RegExp(`/1/${+new Date(`${inAMonth}T00:00`) / 1000}$`));
  await page.goBack();
  // The settings button is on home, so the event's page has to be gone before the tools are opened
  // again.
  await grow.waitFor({ state: "detached" });

  await openAgain();
  await page.getByText("Return the activity").click();
  await goHome(page);
  await title.filter({ hasText: today }).waitFor();
});

test("testers can play past challenges, and choose the image smoothing of the next game", async () => {
  const page = await openDebugPage();
  await page.getByText("Debug (false)").click();
  await page.getByText("Game quality Debug").click();
  await page.getByLabel("Debug filterQuality").selectOption("none");
  await page.getByText("ok", { exact: true }).click();
  await goHome(page);
  const today = new Date();
  // The name is formatted here, outside the page, so the language is given explicitly to match the
  // game's English texts.
  await page.getByRole("button", { name: today.toLocaleDateString("en-US", { dateStyle: "long" }) }).click();
  // Starting from day 1 keeps the month right: on the 31st, going back a month with the same day
  // could overflow into the current month. In January, month -1 becomes December of the year
  // before.
  const lastMonth = new Date(today.getFullYear(), today.getMonth() - 1, 1);
  await page.getByRole("button", { name: lastMonth.toLocaleDateString("en-US", { month: "long" }) }).click();
  const day17 = page.locator(".challenge-calendar-days").getByText("17", { exact: true });
  await tapQuickly(day17, 11);
  await page.locator(".game-canvas[aria-busy=false]").waitFor();
  // The first of the month as a number ends in 01, so adding 16 gives the one ending in 17, the
  // day tapped above.
  const day = DateTimeUtils.yyyyMMddNum(lastMonth) + 16;
  expect(new URL(page.url()).pathname).toBe(routePaths.challenge.path({}, `${day}`));
  // Asking a canvas for its 2d context again returns the one the game draws with, so this reads
  // the game's own setting. Without a context the result is undefined, which fails the check too.
  const isSmooth = await page
    .locator(".game-canvas canvas")
    .first()
    .evaluate((canvas: HTMLCanvasElement) => canvas.getContext("2d")?.imageSmoothingEnabled);
  expect(isSmooth).toBe(false);
});

test("testers can copy the account's id, read the log and open links", async () => {
  const page = await openDebugPage({
    local_firestore_user_v1: JSON.stringify({ uid: "player-1" }),
    current_language: "fr",
  });
  await page.context().grantPermissions(["clipboard-read", "clipboard-write"]);
  await page.getByText("Copy Uid To Clipboard. id: player-1").click();
  // Writing to the clipboard is asynchronous, so it may still hold something else just after the
  // click.
  await expect.poll(() => page.evaluate(() => navigator.clipboard.readText())).toBe("player-1");
  await page.getByText("Stored language (fr)").waitFor();
  await page.getByText("Open Analytics log").click();
  await page.getByText("screenName:/debug").waitFor();
  await page.goBack();
  await page.getByText("Log Stack").click();
  // The log names the open pages from the bottom up: home, settings, tools, and the dialog that
  // shows the log.
  await page.getByText("dumpStack() / > /settings > /debug > Dialog").first().waitFor();
  await page.goBack();
  await page.getByText("Test DeepLink").click();
  // The wait starts before the click and is awaited after it. Started later, it could miss the new
  // page.
  const opened = page.context().waitForEvent("page");
  await page.getByText(`${address}/settings`).first().click();
  await (await opened).getByText("Version").waitFor();
});

test("testers can fix the difficulty, see it in the game, and skip through an endless game", async () => {
  // Completing a round is also a task: its guide would open at any moment.
  const page = await openDebugPage({ task_first_complete_guide: "false" });
  await page.getByText("Difficulty Visible in Classic").click();
  await page.getByText("Test Difficult").click();
  await page.getByText("Difficult Mode").click();
  await page.getByRole("searchbox").fill("diff-3");
  await page.getByRole("radio", { name: "diff-3" }).check();
  await page.goBack();
  // The list has to be closed before going home, which counts on the tools page being on top.
  await page.getByRole("searchbox").waitFor({ state: "detached" });
  await goHome(page);
  await page.getByRole("button", { name: "Classic" }).click();
  await page.getByText("diff:diff-3").waitFor();

  const hidden = page.locator(".game-test-button");
  await tapQuickly(hidden.first(), 12);
  await page.getByText("Continue").click();
  // The first hidden button led to a dialog to continue from; the last one ends the round, so the
  // offer to revive appears.
  await tapQuickly(hidden.last(), 12);
  await page.locator(".revive").getByRole("button", { name: "Cancel" }).click();
  // Step 0 shows that no piece was placed, so the score expected below can't come from moves.
  await page.getByText(/^diff-3 +Step:0 Duration:/).waitFor();
  // The score counts up.
  const score = page.locator(".game-over-score");
  await expect.poll(async () => Number(await score.textContent())).toBeGreaterThanOrEqual(200);

  await page.evaluate(() => localStorage.setItem("CapacitorStorage.debug_enable", "false"));
  await page.goto(`${address}/endless`);
  // Counting doesn't wait, so without this the count would be zero simply because the game hasn't
  // been drawn yet.
  await page.waitForFunction(() => performance.getEntriesByName("playable").length > 0);
  expect(await hidden.count()).toBe(0);
});
