import type { Browser, BrowserContext } from "playwright-core";
import { seededRandom } from "../src/base/random";
import { Finger } from "../tests/browser/finger";
import { Hand } from "../tests/browser/hand";
import { viewport } from "./phone";
import { drawingsWhile, type Frame, frameGoal, framesWhile, heldOf } from "./tracing";

/** Long enough for the free video's button to pulse twice. */
const restingSeconds = 8.6;

/** Opens the game on a slow phone. Returns when a piece could be dragged, and how much was requested until then. */
async function load(context: BrowserContext, address: string, slowdown: number) {
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: slowdown });
  await page.goto(address);
  const milliseconds = await page.evaluate(async () => {
    const playable = () => performance.getEntriesByName("playable")[0];
    while (!playable()) await new Promise(requestAnimationFrame);
    return playable()?.startTime ?? 0;
  });
  // Also count requests that have started but not finished.
  await page.waitForLoadState("networkidle");
  const bytes = await page.evaluate((end) => {
    const files = performance.getEntries().filter((entry) => entry instanceof PerformanceResourceTiming);
    return files.reduce((sum, { startTime, transferSize }) => sum + (startTime < end ? transferSize : 0), 0);
  }, milliseconds);
  await session.send("Emulation.setCPUThrottlingRate", { rate: 1 });
  return { page, milliseconds, kilobytes: bytes / 1000 };
}

/** The time that this share of the frames stays below. */
function percentile(frames: readonly Frame[], share: number) {
  const of = (cost: "script" | "whole") => {
    const sorted = frames.map((frame) => frame[cost]).sort((a, b) => a - b);
    return Number(sorted[Math.floor((sorted.length - 1) * share)]?.toFixed(1));
  };
  return { "ms of script": of("script"), "ms in all": of("whole") };
}

export async function measureEndless(browser: Browser, slowdown: number, address: string): Promise<void> {
  const context = await browser.newContext({ viewport, deviceScaleFactor: 3, hasTouch: true });
  // Every run plays the same game.
  await context.addInitScript(`Math.random = (${seededRandom})(1)`);
  const empty = await load(context, `${address}/endless`, slowdown);
  await empty.page.evaluate(async () => (await navigator.serviceWorker.ready).active?.state);
  await empty.page.close();
  const { page, ...filled } = await load(context, `${address}/endless`, slowdown);

  const hand = new Hand(page, viewport, new Finger(await context.newCDPSession(page)));
  const play = async (moves: number) => {
    for (let move = 0; move < moves && (await hand.playOne()); move++) await page.waitForTimeout(500);
    await page.waitForTimeout(3000);
  };
  // Injects playwright's own script before the measurement, and waits like a player who looks first.
  await page.locator("body").isVisible();
  await page.waitForTimeout(2000);
  const frames = await framesWhile(page, slowdown, () => play(25));
  const drawings = await drawingsWhile(page, () => page.waitForTimeout(1000 * restingSeconds));
  const drawn = frames.filter(({ isDrawn }) => isDrawn);
  const inHand = drawn.filter(({ isTouched }) => isTouched);
  const landings = frames.filter(({ isLanding }) => isLanding);

  console.table({
    "KB until the first drag": { measured: empty.kilobytes.toFixed(0), goal: "under 250" },
    "ms until the first drag": { measured: empty.milliseconds.toFixed(0) },
    "KB with a filled cache": { measured: filled.kilobytes.toFixed(0) },
    "ms with a filled cache": { measured: filled.milliseconds.toFixed(0) },
    "drawings a second at rest": { measured: (drawings / restingSeconds).toFixed(1), goal: "under 15" },
  });
  console.table({
    "with a piece in hand, median": { ...percentile(inHand, 0.5), "goal for script": "1" },
    "while a piece lands, median": percentile(landings, 0.5),
    "while a piece lands, worst": { ...percentile(landings, 1), "goal for script": `under ${frameGoal}` },
    "any, median": percentile(drawn, 0.5),
    "any, worst": { ...percentile(frames, 1), "goal for script": `under ${frameGoal}` },
  });
  console.log(
    `${heldOf(frames).toFixed(1)} of 1000 frames need less than ${frameGoal} ms of script; the goal is 999.`,
  );
  console.log(
    `${drawn.length} frames were drawn. Times are CPU time on a phone ${slowdown.toFixed(1)} times slower than this computer.`,
  );
}
