import type { AddressInfo } from "node:net";
import { type Browser, chromium } from "playwright-core";
import { serve } from "../scripts/serve.mjs";
import { measureEndless } from "./endless";
import { Figures, type Table } from "./figures";
import { measureSlowdown } from "./pace";
import { Phone } from "./phone";
import { scenes } from "./scenes";

/** All scenes, or those whose names contain one of the arguments. */
const words = process.argv.slice(2);
const isWanted = (name: string) => words.length === 0 || words.some((word) => name.includes(word));
const endless = "endless game";
const wanted = Object.entries(scenes).filter(([name]) => isWanted(name));
if (wanted.length === 0 && !isWanted(endless))
  throw new Error(`There are only ${[endless, ...Object.keys(scenes)].join(", ")}`);

const table: Table = {};
const server = await serve(process.env.GAME || "dist", 0);
const address = `http://localhost:${(server.address() as AddressInfo).port}`;

/** Each scene has its own browser, so that garbage from other scenes isn't collected while it plays. */
async function withBrowser(
  name: string,
  measure: (browser: Browser, slowdown: number) => Promise<void>,
): Promise<void> {
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM || "/usr/bin/chromium",
    // Draw canvases in the GPU process, as phones do, and not on the main thread.
    args: ["--use-angle=swiftshader", "--enable-unsafe-swiftshader", "--ignore-gpu-blocklist"],
  });
  try {
    await measure(browser, await measureSlowdown(browser));
  } catch (error) {
    console.error(`${name}:`, error);
    process.exitCode = 1;
  } finally {
    await browser.close();
  }
}

if (isWanted(endless))
  await withBrowser(endless, (browser, slowdown) => measureEndless(browser, slowdown, address));
for (const [name, { screen, isFresh, play }] of wanted) {
  await withBrowser(name, async (browser, slowdown) => {
    const phone = await Phone.pickUp(browser, address, screen);
    if (!isFresh) await phone.open();
    await play(phone, new Figures(phone, slowdown, table));
  });
}
server.close();
if (wanted.length > 0) console.table(table);
