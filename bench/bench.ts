import { mkdtempSync, rmSync } from "node:fs";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { type BrowserContext, chromium, type Page } from "playwright-core";
import { serve } from "../scripts/serve.mjs";
import { Hand } from "../tests/browser/hand";
import { installProbe } from "./probe";

const viewport = { width: 390, height: 844 };
/** A slow phone, seen from this computer. */
const slowdown = 4;

const server = await serve("dist", 0);
const address = `http://localhost:${(server.address() as AddressInfo).port}/endless`;
const profile = mkdtempSync(join(tmpdir(), "bench-"));

/** Bytes over the wire and time until the game takes a drag. */
async function load(
  context: BrowserContext,
): Promise<{ page: Page; kilobytes: number; milliseconds: number }> {
  const page = await context.newPage();
  await page.addInitScript(installProbe);
  const session = await context.newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: slowdown });
  await session.send("Network.enable");
  let bytes = 0;
  session.on("Network.dataReceived", ({ encodedDataLength }) => {
    bytes += encodedDataLength;
  });
  await page.goto(address);
  const milliseconds = await page.evaluate(
    () =>
      new Promise<number>((found) => {
        new PerformanceObserver((list) => found(list.getEntries()[0]?.startTime ?? 0)).observe({
          type: "mark",
          buffered: true,
        });
      }),
  );
  return { page, kilobytes: bytes / 1000, milliseconds };
}

const shareOf = (sorted: readonly number[], share: number): number =>
  sorted[Math.floor((sorted.length - 1) * share)] ?? 0;

try {
  const context = await chromium.launchPersistentContext(profile, {
    executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium",
    viewport,
    deviceScaleFactor: 3,
    hasTouch: true,
  });
  const first = await load(context);
  await first.page.waitForFunction(async () => (await navigator.serviceWorker.ready).active?.state);
  await first.page.close();
  const { page, ...again } = await load(context);

  const hand = new Hand(page, viewport);
  await page.waitForTimeout(2000);
  await page.evaluate(() => {
    window.probe.frames.length = 0;
  });
  for (let move = 0; move < 30 && (await hand.playOne()); move++) await page.waitForTimeout(300);
  const frames = (await page.evaluate(() => window.probe.frames)).sort((a, b) => a - b);

  await page.evaluate(() => window.probe.watchPictures());
  await hand.playOne();
  await page.waitForTimeout(5000);
  const bare = await page.evaluate(() => window.probe.drawBare());
  const before = await page.evaluate(() => window.probe.frames.length);
  await page.waitForTimeout(3000);
  const idle = ((await page.evaluate(() => window.probe.frames.length)) - before) / 3;

  console.table({
    "KB until the first drag": { measured: first.kilobytes.toFixed(0), goal: "under 250" },
    "ms until the first drag": { measured: first.milliseconds.toFixed(0) },
    "KB with a filled cache": { measured: again.kilobytes.toFixed(0) },
    "ms with a filled cache": { measured: again.milliseconds.toFixed(0) },
    "ms a frame, median": { measured: shareOf(frames, 0.5).toFixed(2) },
    "ms a frame, 99 %": { measured: shareOf(frames, 0.99).toFixed(2), goal: "under 4" },
    "next to bare drawing": { measured: (shareOf(frames, 0.5) / bare).toFixed(2), goal: "at most 1.5" },
    "frames a second at rest": { measured: idle.toFixed(1), goal: "0" },
  });
  console.log(`The processor was slowed ${slowdown} times; ${frames.length} frames were played.`);
  await context.close();
} finally {
  server.close();
  rmSync(profile, { recursive: true, force: true, maxRetries: 5 });
}
