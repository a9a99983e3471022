import type { AddressInfo } from "node:net";
import { type BrowserContext, chromium, type Page } from "playwright-core";
import { serve } from "../scripts/serve.mjs";
import { seededRandom } from "../src/base/random";
import { Hand } from "../tests/browser/hand";
import { Finger } from "./finger";

/** Long enough for two beats of the free video's button. */
const restingSeconds = 8.6;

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
  await session.send("Emulation.setCPUThrottlingRate", { rate: 1 });
  return { page, milliseconds, kilobytes: bytes / 1000 };
}

interface TraceEvent {
  readonly name: string;
  readonly pid: number;
  readonly tid: number;
  /** When it began, and how long it took, in microseconds. */
  readonly ts: number;
  readonly dur?: number;
  /** Processor time, in microseconds. */
  readonly tdur?: number;
  readonly args: { readonly data?: { readonly type?: string; readonly url?: string } };
}

/** Processor time of the page's thread on a slow phone, in milliseconds. */
interface Frame {
  script: number;
  /** With the browser's work on the script's behalf, the handing over of the canvases above all. */
  whole: number;
  isDrawn: boolean;
  /** The finger is on the glass. */
  isTouched: boolean;
  /** A piece has just been let go. */
  isLanding: boolean;
}

/** In microseconds. */
const frameLength = 1e6 / 60;

/** Milliseconds of script that leave a frame enough time for all else. */
const goal = 8.3;

/** What a drop brings comes in so many frames. */
const framesOfLanding = 6;

const scripts = new Set([
  "FireAnimationFrame",
  "EventDispatch",
  "TimerFire",
  "FunctionCall",
  "EvaluateScript",
]);

/** What the bench itself runs in the page has no address. */
const isOurs = ({ name, args }: TraceEvent): boolean =>
  (name === "FunctionCall" || name === "EvaluateScript") && !args.data?.url;

/** A browser that is slowed while it plays counts what others do on a busy computer too: the processor time is true. */
const onSlowPhone = (microseconds: number): number => (slowdown * microseconds) / 1000;

async function trace(page: Page, categories: string[], act: () => Promise<unknown>): Promise<TraceEvent[]> {
  await browser.startTracing(page, { categories });
  await act();
  return JSON.parse(String(await browser.stopTracing())).traceEvents;
}

/** How often the screen was drawn, also where the page's thread had no part in it. */
const drawingsWhile = async (page: Page, act: () => Promise<unknown>): Promise<number> =>
  (await trace(page, ["viz"], act)).filter(({ name }) => name === "Display::DrawAndSwap").length;

/**
 * What each frame costs the page's thread: all that it has done since the frame before, be it the answer to a touch, work
 * that was put off, drawing or the handing over of the canvases. Work after which nothing is drawn stands for itself.
 */
async function framesWhile(page: Page, act: () => Promise<unknown>): Promise<Frame[]> {
  const categories = ["devtools.timeline", "disabled-by-default-devtools.timeline"];
  const traceEvents = await trace(page, categories, act);
  const drawing = traceEvents.find(({ name }) => name === "FireAnimationFrame");
  const events = traceEvents
    .filter(({ pid, tid }) => pid === drawing?.pid && tid === drawing.tid)
    .sort((a, b) => a.ts - b.ts);
  const frames: Frame[] = [];
  let frame: Frame | undefined;
  let end = 0;
  let scriptEnd = 0;
  let foreignEnd = 0;
  let isTouched = false;
  let isDragging = false;
  let landed = Number.NEGATIVE_INFINITY;
  for (const event of events) {
    const { name, ts, dur = 0, tdur = 0, args } = event;
    if (name === "RunTask") {
      if (!frame || frame.isDrawn || ts > end + frameLength) {
        const isLanding = frames.length - landed < framesOfLanding;
        frame = { script: 0, whole: 0, isDrawn: false, isTouched, isLanding };
        frames.push(frame);
      }
      frame.whole += onSlowPhone(tdur);
      end = ts + dur;
    }
    if (!frame) continue;
    // One script calls the next.
    if (scripts.has(name) && ts >= scriptEnd) {
      frame.script += onSlowPhone(tdur);
      scriptEnd = ts + dur;
    }
    if (isOurs(event) && ts >= foreignEnd) {
      frame.script -= onSlowPhone(tdur);
      foreignEnd = ts + dur;
    }
    if (name === "Commit") frame.isDrawn = true;
    const touch = name === "EventDispatch" && args.data?.type;
    if (touch === "pointerdown") {
      isTouched = true;
      isDragging = false;
    }
    if (touch === "pointermove") isDragging = true;
    if (touch === "pointerup") {
      isTouched = false;
      if (!isDragging) continue;
      frame.isLanding = true;
      landed = frames.length;
    }
  }
  return frames;
}

/** What this share of the frames stays below. */
function shareOf(frames: readonly Frame[], share: number) {
  const of = (cost: "script" | "whole") => {
    const sorted = frames.map((frame) => frame[cost]).sort((a, b) => a - b);
    return Number(sorted[Math.floor((sorted.length - 1) * share)]?.toFixed(1));
  };
  return { "ms of script": of("script"), "ms in all": of("whole") };
}

try {
  const context = await browser.newContext({ viewport, deviceScaleFactor: 3, hasTouch: true });
  // Each run plays the same game.
  await context.addInitScript(`Math.random = (${seededRandom})(1)`);
  const empty = await load(context);
  await empty.page.evaluate(async () => (await navigator.serviceWorker.ready).active?.state);
  await empty.page.close();
  const { page, ...filled } = await load(context);

  const hand = new Hand(page, viewport, new Finger(await context.newCDPSession(page)));
  const play = async (moves: number) => {
    for (let move = 0; move < moves && (await hand.playOne()); move++) await page.waitForTimeout(500);
    await page.waitForTimeout(3000);
  };
  // The first look at the page brings the hand's own script there, and a player looks for a moment as well.
  await page.locator("body").isVisible();
  await page.waitForTimeout(2000);
  const frames = await framesWhile(page, () => play(25));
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
    "with a piece in hand, median": { ...shareOf(inHand, 0.5), "goal for script": "1" },
    "while a piece lands, median": shareOf(landings, 0.5),
    "while a piece lands, worst": { ...shareOf(landings, 1), "goal for script": `under ${goal}` },
    "any, median": shareOf(drawn, 0.5),
    "any, worst": { ...shareOf(frames, 1), "goal for script": `under ${goal}` },
  });
  const held = frames.filter(({ script }) => script < goal).length / frames.length;
  console.log(`${(1000 * held).toFixed(1)} of 1000 frames stay under ${goal} ms of script; the goal is 999.`);
  console.log(
    `${drawn.length} frames were drawn. Their times are processor time, as on a processor ${slowdown} times slower than this one.`,
  );
} finally {
  await browser.close();
  server.close();
}
