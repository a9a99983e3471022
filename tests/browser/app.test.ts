import { createHash } from "node:crypto";
import { cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, inject, onTestFinished, test } from "vitest";
import { serve } from "../../scripts/serve.mjs";
import { Phone } from "./phone";

test("an address opens its page over home, and the back button leads there and out", async () => {
  const phone = new Phone();
  const page = await phone.open("/endless?from=elsewhere");
  // The day's reward greets whoever is at home for long enough.
  await page.addLocatorHandler(page.getByRole("dialog"), (dialog) =>
    dialog.getByRole("button", { name: "Cancel" }).click(),
  );
  await page.locator(".game-canvas").waitFor();
  expect(new URL(page.url()).pathname).toBe("/endless");

  await page.goBack();
  await page.getByRole("button", { name: /classic/i }).waitFor();
  expect(new URL(page.url()).pathname).toBe("/");
  await page.locator(".game-canvas").waitFor({ state: "detached" });

  await page.getByRole("button", { name: /classic/i }).click();
  await page.locator(".game-canvas").waitFor();
  await page.reload();
  await page.locator(".game-canvas").waitFor();
  await page.goBack();
  await page.getByRole("button", { name: /classic/i }).waitFor();
});

test("a picture and a language that never answer don't keep a new player from the game", async () => {
  const phone = new Phone({ locale: "de-DE" });
  const page = await phone.open("about:blank");
  await page.route(/reward_box|de_DE/, () => {});
  await page.goto(`${inject("address")}/endless`);
  await page.waitForFunction(() => performance.getEntriesByName("playable").length > 0);
});

test.each(["index-.*js", "index-.*css"])("a start that %s misses is made again", async (file) => {
  const phone = new Phone();
  const page = await phone.open("about:blank");
  let isMissed = true;
  await page.route(new RegExp(file), async (route) => {
    await (isMissed ? route.abort() : route.continue());
    isMissed = false;
  });
  await page.goto(`${inject("address")}/endless`);
  await page.waitForEvent("load");
  await page.locator(".game-canvas").waitFor();
  phone.errors.length = 0;
});

test("a page whose code has gone in an update makes way for the new one", async () => {
  const phone = new Phone({ stored: { not_first_play: "true" } });
  const page = await phone.open("about:blank");
  let isUpdated = false;
  let isNewOpen = false;
  let loads = 0;
  page.on("load", () => loads++);
  await page.route(/home-screen.*js$/, (route) =>
    isNewOpen ? route.continue() : route.fulfill({ status: 404 }),
  );
  await page.route(`${inject("address")}/`, async (route) => {
    isNewOpen ||= isUpdated && route.request().isNavigationRequest();
    const answer = await route.fetch();
    // The page names another script, which is the same one: two would play side by side.
    const body = (await answer.text()).replace('src="/', isUpdated ? 'src="./' : "$&");
    await route.fulfill({ response: answer, body });
  });
  await page.goto(`${inject("address")}/`);
  // As long as the server has no other page, a new one would be no better.
  await page.waitForTimeout(4000);
  expect(loads).toBe(1);
  isUpdated = true;
  await page.getByRole("button", { name: "Classic" }).waitFor();
  expect(loads).toBe(2);
  phone.errors.length = 0;
});

test.each(["late", "at the second try"])(
  "a language that comes %s takes the place of English on open pages",
  async (when) => {
    const phone = new Phone({ locale: "de-DE" });
    const page = await phone.open("about:blank");
    const title = page.locator(".ranking h1");
    let isLost = when !== "late";
    await page.route(/de_DE/, async (route) => {
      await title.getByText("Leaderboard").waitFor();
      await (isLost ? route.abort() : route.continue());
      isLost = false;
    });
    await page.goto(`${inject("address")}/ranking`);
    await title.getByText("Bestenliste").waitFor();
    phone.errors.length = 0;
  },
);

test("once opened, the game starts without a network, and a new version waits for the next start", async () => {
  const folder = mkdtempSync(join(tmpdir(), "game-"));
  cpSync(process.env.GAME ?? "dist", folder, { recursive: true });
  const server = await serve(folder, 0);
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const change = (file: string, from: string | RegExp, to: string) =>
    writeFileSync(join(folder, file), readFileSync(join(folder, file), "utf8").replace(from, to));
  const address = `http://localhost:${(server.address() as AddressInfo).port}/endless`;
  const phone = new Phone({ serviceWorkers: "allow" });
  const page = await phone.open(address);
  await page.waitForFunction(() => navigator.serviceWorker.controller);

  const deploy = async (version: string) => {
    change("service-worker.js", /"\/","\w+"/, `"/","${version}"`);
    return page.evaluate(async () => {
      const registration = await navigator.serviceWorker.ready;
      const { installing } = (await registration.update()) as unknown as ServiceWorkerRegistration;
      while (installing?.state === "installing") await new Promise(requestAnimationFrame);
      return installing?.state;
    });
  };
  // A host may answer with a page of its own where a file is missing.
  expect(await deploy("00000000")).toBe("redundant");
  change("index.html", "<title>", "<title>New ");
  const built = createHash("sha256").update(readFileSync(join(folder, "index.html")));
  expect(await deploy(built.digest("hex").slice(0, 8))).toBe("installed");
  // From here on there is no network.
  server.closeAllConnections();
  server.close();
  await page.reload();
  await page.locator(".game-canvas").waitFor();
  expect(await page.title()).toBe("Nuvetta");

  await page.context().close();
  const next = await phone.open(address);
  await next.locator(".game-canvas").waitFor();
  expect(await next.title()).toBe("New Nuvetta");
  // Browsers say what they can't reach: on a busy machine the first page was still loading what comes later.
  phone.errors.length = 0;
});
