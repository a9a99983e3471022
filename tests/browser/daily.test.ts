/*
 * These tests cover the daily reward, the daily tasks and their wheel at moments that are hard to
 * hit by hand: a kill during a payment, midnight during a dialog, two taps at once. Stored tasks
 * are prepared with the game's own rules, and timers are held or moved to reach the moment. The
 * results are read from the page's storage, or recorded by the page in each frame.
 */
import type { Page } from "playwright-core";
import { expect, inject, test } from "vitest";
import { afterPoints, generalDailyTask, taskDoneCount } from "../../src/daily/tasks/daily-task";
import { turnTime } from "../../src/daily/tasks/luck-wheel";
import { whenStored } from "./database";
import { Hand, waitForGame } from "./hand";
import { holdTimers } from "./hold-timers";
import { KillablePhone, Phone } from "./phone";

/** Reads what is stored: the coins and props that the wheel has paid, and the turns that are left. */
const look = (page: Page) =>
  page.evaluate(() => {
    const read = (name: string) => JSON.parse(localStorage.getItem(`CapacitorStorage.${name}`) ?? "{}");
    const {
      config_coin_balance = 0,
      config_property_rotate = 0,
      config_property_refresh = 0,
    } = read("local_cache");
    // A turn is left for each task that is complete, with a progress of 1, but not opened yet.
    // Without stored tasks there are none.
    const tasks: { progress: number; isOpened: boolean }[] = read("task_cur_daily_task").taskList ?? [];
    return {
      coins: config_coin_balance,
      isPaid: config_coin_balance + config_property_rotate + config_property_refresh > 0,
      turns: tasks.filter(({ progress, isOpened }) => progress === 1 && !isOpened).length,
    };
  });

test("if the browser is killed while the wheel pays, the player has either the prize or the turn", async () => {
  const day = afterPoints(generalDailyTask(Math.random), 1000);
  // The random tasks must give exactly one turn. With two, a paid prize would still leave a turn,
  // and the check below would be wrong.
  expect(taskDoneCount(day)).toBe(1);
  const stored = { task_cur_daily_time: `${Date.now()}`, task_cur_daily_task: JSON.stringify(day) };
  // Collects both outcomes. If every kill came before the payment, or every one after it, the test
  // would prove little, so both must occur.
  const seen = new Set<boolean>();
  // When the wheel stops, the prize is stored and flies to its counter.
  const moments = ["it turns", "it stops", "the prize flies"];
  for (const moment of moments) {
    const phone = new KillablePhone({ stored });
    let page = await phone.open("/task");
    // The timer that ends the turning is held, so the wheel turns until the test releases it, and
    // the kill can't come too late on a slow machine.
    const wheel = await holdTimers(page, turnTime);
    await page.getByRole("button", { name: "Go" }).click();
    await page.locator(".luck-wheel-light").waitFor();
    if (moment !== "it turns") await wheel.release();
    if (moment === "the prize flies") {
      await page.locator(".task-done").waitFor();
      await whenStored(page);
    }
    await phone.kill();

    page = await phone.open("/task");
    await page.getByText("Daily Tasks").waitFor();
    const { isPaid, turns } = await look(page);
    // A prize together with a turn could be won twice, and neither of them would be a loss for the
    // player. Both cases fail here.
    expect(turns).toBe(isPaid ? 0 : 1);
    seen.add(isPaid);
  }
  expect(seen).toEqual(new Set([false, true]));
});

test("the sign-in takes no taps before it is open, and doesn't open again if midnight passes meanwhile", async () => {
  const page = await new Phone().open("about:blank");
  // Months count from 0, so this is 4 January 2027, a minute before midnight. The clock must be
  // set before the game loads and reads it.
  await page.clock.install({ time: new Date(2027, 0, 4, 23, 59) });
  await page.goto(inject("address"));
  // This waits until the dialog's route isn't inert any more, which is when it can take taps. Its
  // phase must then be open already.
  const route = await page.waitForFunction(() => {
    const dialog = document.querySelector(".sign-in")?.closest<HTMLElement>(".route");
    return dialog && !dialog.inert && dialog.dataset;
  });
  expect(await route.jsonValue()).toMatchObject({ phase: "open" });

  // Two minutes lead from 23:59 to 00:01, so a new day has begun when the dialog is closed. The
  // five seconds after that give it time to open again.
  await page.clock.runFor("02:00");
  await page.locator(".sign-in .dialog-close").click();
  await page.locator(".sign-in").waitFor({ state: "detached" });
  await page.clock.runFor("00:05");
  expect(await page.locator(".sign-in").count()).toBe(0);
});

test("while a video for a double reward is loading, a second finger can't claim the single one", async () => {
  const page = await new Phone().open();
  const buttons = page.locator(".sign-in-foot button");
  await buttons.last().click({ trial: true });
  // Both clicks come from one call with nothing in between, faster than two fingers could be. The
  // order is reversed so that the video is asked for first, and the single reward second.
  await buttons.evaluateAll((both) => {
    for (const button of both.reverse()) (button as HTMLElement).click();
  });
  await page.getByText("Next Reward").waitFor();
  await expect.poll(async () => (await look(page)).coins).toBe(20);
});

test("between the tasks' guide and the tasks page, the game is covered in every frame", async () => {
  // The points are one short of the 1000 that complete a task in the first test, so the next move
  // completes it and brings up the guide.
  const day = afterPoints(generalDailyTask(Math.random), 999);
  const stored = { task_cur_daily_time: `${Date.now()}`, task_cur_daily_task: JSON.stringify(day) };
  const page = await new Phone({ stored }).open("/endless");
  await waitForGame(page);
  await new Hand(page, { width: 390, height: 844 }).playOne();
  const way = page.locator(".route:not([inert]) .task-guide-button");
  await way.waitFor();
  await page.evaluate(() => {
    const covers = ".route-backdrop[data-dark], .route[data-phase=open] .task-page";
    const frames = { bare: 0 };
    const look = () => {
      // A frame is bare if there is neither a dark backdrop nor an open tasks page. Counting
      // starts while the guide is in front, so the whole change is watched.
      if (!document.querySelector(covers)) frames.bare += 1;
      requestAnimationFrame(look);
    };
    look();
    Object.assign(window, { frames });
  });
  await way.click();
  await page.locator(".route:not([inert]) .task-page").waitFor();
  expect(await page.evaluate("frames.bare")).toBe(0);
});
