import type { AddressInfo } from "node:net";
import { type BrowserContext, chromium, type Page } from "playwright-core";
import { serve } from "../scripts/serve.mjs";
import { Hand } from "../tests/browser/hand";
import { Finger } from "./finger";
import { installProbe } from "./probe";

const viewport = { width: 390, height: 844 };
/** A slow phone, seen from this computer. */
const slowdown = 4;

const server = await serve(process.env.GAME ?? "dist", 0);
const address = `http://localhost:${(server.address() as AddressInfo).port}/endless`;
const browser = await chromium.launch({
  executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium",
  // As on phones, the page's own thread only says what is to be drawn.
  args: ["--use-angle=swiftshader", "--enable-unsafe-swiftshader", "--ignore-gpu-blocklist"],
});

/** Opens the game on a slow phone: when it took a drag, and how much had been asked for until then. */
async function load(context: BrowserContext) {
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: slowdown });
  await page.goto(address);
  const milliseconds = await page.evaluate(async () => {
    const playable = () => performance.getEntriesByName("playable")[0];
    while (!playable()) await new Promise(requestAnimationFrame);
    return playable()?.startTime ?? 0;
  });
  // What is still on its way counts as well.
  await page.waitForLoadState("networkidle");
  const bytes = await page.evaluate((end) => {
    const files = performance.getEntries().filter((entry) => entry instanceof PerformanceResourceTiming);
    return files.reduce((sum, { startTime, transferSize }) => sum + (startTime < end ? transferSize : 0), 0);
  }, milliseconds);
  await session.detach();
  return { page, milliseconds, kilobytes: bytes / 1000 };
}

interface TraceEvent {
  readonly name: string;
  /** What kind of event it is: "b" where something begins. */
  readonly ph: string;
  readonly ts: number;
  /** Processor time in microseconds. */
  readonly tdur?: number;
}

/**
 * How many milliseconds each frame would take on the slow phone, the shortest first. What counts is the processor time
 * of the page's own code, with the browser's work on its behalf: compiling it, clearing up after it, storing the game.
 */
async function framesWhile(page: Page, act: () => Promise<unknown>): Promise<number[]> {
  await browser.startTracing(page, { categories: ["devtools.timeline"] });
  await act();
  const { traceEvents }: { traceEvents: TraceEvent[] } = JSON.parse(String(await browser.stopTracing()));
  const frames: number[] = [];
  for (const { name, ph, tdur = 0 } of traceEvents.sort((a, b) => a.ts - b.ts)) {
    if (name === "AnimationFrame" && ph === "b") frames.push(0);
    if (name === "FireAnimationFrame" || name === "EventDispatch")
      frames.push((frames.pop() ?? 0) + (slowdown * tdur) / 1000);
  }
  // Browsers also count frames in which they ask the page for nothing.
  return frames.filter((frame) => frame > 0).sort((a, b) => a - b);
}

const shareOf = (sorted: readonly number[], share: number): number =>
  sorted[Math.floor((sorted.length - 1) * share)] ?? Number.NaN;

try {
  const context = await browser.newContext({ viewport, deviceScaleFactor: 3, hasTouch: true });
  await context.addInitScript(installProbe);
  const empty = await load(context);
  await empty.page.evaluate(async () => (await navigator.serviceWorker.ready).active?.state);
  await empty.page.close();
  const { page, ...filled } = await load(context);

  const hand = new Hand(page, viewport, new Finger(await context.newCDPSession(page)));
  const play = async (moves: number) => {
    for (let move = 0; move < moves && (await hand.playOne()); move++) await page.waitForTimeout(500);
    await page.waitForTimeout(3000);
  };
  const frames = await framesWhile(page, () => play(25));
  const resting = await framesWhile(page, () => page.waitForTimeout(3000));
  await page.evaluate(() => window.probe.watch());
  await play(5);
  const bare = await framesWhile(page, () => page.evaluate(() => window.probe.replay()));

  console.table({
    "KB until the first drag": { measured: empty.kilobytes.toFixed(0), goal: "under 250" },
    "ms until the first drag": { measured: empty.milliseconds.toFixed(0) },
    "KB with a filled cache": { measured: filled.kilobytes.toFixed(0) },
    "ms with a filled cache": { measured: filled.milliseconds.toFixed(0) },
    "ms a frame, median": { measured: shareOf(frames, 0.5).toFixed(2) },
    "ms a frame, 99 %": { measured: shareOf(frames, 0.99).toFixed(2), goal: "under 4" },
    "next to bare drawing": {
      measured: (shareOf(frames, 0.5) / shareOf(bare, 0.5)).toFixed(2),
      goal: "at most 1.5",
    },
    "frames a second at rest": { measured: (resting.length / 3).toFixed(1), goal: "0" },
  });
  console.log(`On a processor ${slowdown} times slower than this one; ${frames.length} frames were played.`);
} finally {
  await browser.close();
  server.close();
}
