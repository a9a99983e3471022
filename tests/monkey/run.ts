import type { AddressInfo } from "node:net";
import { parseArgs } from "node:util";
import { chromium } from "playwright-core";
import { serve } from "../../scripts/serve.mjs";
import { Visit } from "./visit";

const { values: options } = parseArgs({
  options: {
    seed: { type: "string", default: String(Date.now() % 1_000_000) },
    touches: { type: "string", default: "1000" },
  },
});

const server = await serve(process.env.GAME || ".cache/monkey-game", 0);
const address = `http://localhost:${(server.address() as AddressInfo).port}`;
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM || "/usr/bin/chromium" });
let seed = Number(options.seed);
const touches: Record<string, number> = {};
const total = () => Object.values(touches).reduce((sum, count) => sum + count, 0);
try {
  // Each visit has its own seed, so that it can be repeated alone.
  for (; total() < Number(options.touches); seed++) {
    const visit = await Visit.begin(browser, address, seed);
    console.log(`Seed ${seed}: ${visit.name}`);
    const faults = await visit.play();
    for (const [page, count] of visit.touches) touches[page] = (touches[page] ?? 0) + count;
    if (faults.length === 0) continue;
    process.exitCode = 1;
    console.error(["", ...faults, "Last touches:", ...visit.latest, ""].join("\n"));
  }
} finally {
  await browser.close();
  server.close();
}
console.table(touches);
console.log(`${total()} touches, with the seeds from ${options.seed} to ${seed - 1}`);
