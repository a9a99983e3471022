/*
 * Replaces, halves and damages a deployed game while pages are open, and checks which version each
 * page runs. openSite serves a copy of the build from a temporary folder, and its methods change
 * the files under the running server. versionOf tells the builds apart by the main script's name.
 * The tests that cause failed requests empty the phone's errors at the end, because a recorded
 * error would otherwise fail them.
 */
import { cpSync, mkdtempSync, readdirSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Page } from "playwright-core";
import { expect, inject, onTestFinished, test } from "vitest";
import { serveFolder } from "./build-game";
import { testersGame } from "./deployments";
import { Hand, waitForGame } from "./hand";
import { Phone } from "./phone";

/** A site with the game, and a later build to deploy. */
async function openSite() {
  // The shared build is also served to other tests, so files are deleted only in this copy.
  const folder = mkdtempSync(join(tmpdir(), "site-"));
  // Without parts, the single empty part stands for the whole folder. Existing files are
  // overwritten, but files that only the old version has remain.
  const copy = (from: string, parts = [""]) => {
    for (const part of parts) cpSync(join(from, part), join(folder, part), { recursive: true });
  };
  copy(inject("folder"));
  const { address, close } = await serveFolder(folder);
  onTestFinished(() => {
    close();
    rmSync(folder, { recursive: true });
  });
  const { folder: next } = await testersGame();
  return {
    address,
    close,
    /** Deploys only a part of the new version: its other files are missing, and the old ones are deleted. */
    deployHalf() {
      rmSync(join(folder, "assets"), { recursive: true });
      copy(next, ["index.html", "service-worker.js"]);
    },
    deploy: () => copy(next),
    /** Deletes files that the game loads later. */
    deleteFiles(name: string) {
      // Compares only the beginning of the name, so "levels" removes every file or folder in
      // assets that starts with it.
      for (const file of readdirSync(join(folder, "assets")))
        if (file.startsWith(name)) rmSync(join(folder, "assets", file), { recursive: true });
    },
  };
}

/** The main script's name differs in each build. */
const versionOf = (page: Page) => page.locator("script[type=module]").getAttribute("src");

/** A player who has already seen today's dialogs. */
const stored = { signin_last_time: `${Date.now()}` };

const tapSettings = (page: Page) => page.getByRole("button", { name: "Setting" }).click();

async function openSettings(page: Page): Promise<void> {
  await tapSettings(page);
  await page.getByText(/^Version/).waitFor();
}

test("an open page reloads when its version is gone from the server, and keeps the game", async () => {
  const site = await openSite();
  const phone = new Phone({ stored });
  const page = await phone.open(`${site.address}/endless`);
  const hand = new Hand(page, { width: 390, height: 844 });
  await hand.waitUntilReady();
  const game = await hand.playOne();
  const old = await versionOf(page);
  await page.goBack();
  await page.getByRole("button", { name: "Setting" }).waitFor();

  // Opening the settings now needs a file that is gone, but the new version can't start yet. The
  // page must report the failure and stay as it is.
  site.deployHalf();
  await tapSettings(page);
  await page.getByText("Loading failed").waitFor();
  expect(await versionOf(page)).toBe(old);

  site.deploy();
  await tapSettings(page);
  // The same tap leads to a reload this time, because all files of the new version are there.
  await expect.poll(() => versionOf(page).catch(() => old)).not.toBe(old);
  // The tap may already have reached the new page.
  await page.goto(site.address);
  await openSettings(page);
  await page.goto(`${site.address}/endless`);
  await hand.waitUntilReady();
  expect(await hand.look()).toEqual(game);
  phone.errors.length = 0;
});

test("a page that can't start says so, and reloads only once there is a version that can", async () => {
  const site = await openSite();
  site.deleteFiles("main-tab-page");
  const phone = new Phone({ stored });
  const page = await phone.open("about:blank");
  let loads = 0;
  // Added while the blank page is open, so the first load counted is that of the site.
  page.on("load", () => loads++);
  await page.goto(site.address);
  await page.locator("#missing").waitFor();
  // Long enough for a page that reloads again and again to give itself away.
  await page.waitForTimeout(8000);
  expect(loads).toBe(1);
  site.deployHalf();
  await page.waitForTimeout(4000);
  expect(loads).toBe(1);
  await page.reload();
  await page.locator("#missing").waitFor();
  site.deploy();
  await page.getByRole("button", { name: "Setting" }).waitFor();
  // The three loads are the first visit, the reload by the test, and the one that the page did by
  // itself after the full deployment.
  expect(loads).toBe(3);
  phone.errors.length = 0;
});

test("retrying after a deployment loads the new version with the missing files", async () => {
  const site = await openSite();
  site.deleteFiles("levels");
  const phone = new Phone();
  const page = await phone.open(`${site.address}/casual-game`);
  await page.getByText("Loading failed").waitFor();
  // Read before the deployment, while the page still shows the failure, so that the poll can
  // recognize the new version.
  const old = await versionOf(page);
  site.deploy();
  await page.getByRole("button", { name: "Retry" }).click();
  await expect.poll(() => versionOf(page).catch(() => old)).not.toBe(old);
  await waitForGame(page);
  phone.errors.length = 0;
});

test("an installed game updates once the new version is complete, for pages that start after that", async () => {
  const site = await openSite();
  const phone = new Phone({ serviceWorkers: "allow", stored });
  const page = await phone.open(`${site.address}/theme`);
  await page.waitForFunction(() => navigator.serviceWorker.controller);
  const old = await versionOf(page);
  /** The player leaves the page and comes back. Returns the final state of the new version's worker. */
  const comeBack = () =>
    page.evaluate(async () => {
      const registration = await navigator.serviceWorker.ready;
      // The listener is added before the events are sent, so an update that is found at once isn't
      // missed.
      const found = new Promise((resolve) => registration.addEventListener("updatefound", resolve));
      for (const event of ["pagehide", "pageshow"]) dispatchEvent(new Event(event));
      await found;
      const { installing } = registration;
      // The worker is kept in a variable, because registration.installing no longer refers to it
      // once it is installed. Its state is checked in every frame until the worker is either
      // active or discarded.
      while (installing && !/activated|redundant/.test(installing.state))
        await new Promise(requestAnimationFrame);
      return installing?.state;
    });

  site.deployHalf();
  // Half a deployment lacks files that the new worker needs, so its installation fails and the old
  // version stays in use.
  expect(await comeBack()).toBe("redundant");
  site.deploy();
  expect(await comeBack()).toBe("activated");

  // From here on, the phone is offline.
  site.close();
  await page.context().setOffline(true);
  const other = await page.context().newPage();
  await other.goto(`${site.address}/settings`);
  await other.getByText(/^Version/).waitFor();
  // The new window starts offline with the new version, so that version must be stored completely
  // on the phone.
  expect(await versionOf(other)).not.toBe(old);
  // The first window still has its own version, even for pages that it hasn't opened yet.
  await page.goBack();
  await openSettings(page);
  expect(await versionOf(page)).toBe(old);
  // A reload counts as a new start, so the first window changes its version only here.
  await page.reload();
  expect(await versionOf(page)).not.toBe(old);
  phone.errors.length = 0;
});
