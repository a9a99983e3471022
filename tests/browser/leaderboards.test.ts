/*
 * Checks the ranking page against a real backend on a temporary data folder, and against a
 * prepared list of 100 places. In the first test, each player ends a game while the backend
 * answers, sees the leaderboards fail, and enters a profile after the connection is back. Only
 * when both players are done are their lists compared, because each must show the other's score.
 */
import { mkdtempSync, rmSync } from "node:fs";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, inject, onTestFinished, test } from "vitest";
import { serveLeaderboards } from "../../art/leaderboards.mjs";
import { mountBackend } from "../../scripts/mount-backend.mjs";
import { serve } from "../../scripts/serve.mjs";
import { lostGame } from "../support/lost-game";
import { Phone } from "./phone";

/** The game and its backend on one port, like `npm start`. */
async function startServer(): Promise<string> {
  const folder = mkdtempSync(join(tmpdir(), "data-"));
  process.env.DATA_FOLDER = folder;
  // Port 0 lets the system choose a free port, which is read from server.address() below.
  const server = await serve(inject("folder"), 0);
  // Registered before the backend is mounted, so the server and the folder are cleaned up even if
  // mounting fails.
  onTestFinished(() => {
    server.close();
    rmSync(folder, { recursive: true });
  });
  await mountBackend(server);
  return `http://localhost:${(server.address() as AddressInfo).port}`;
}

const calls = /\/api\//;

test("players from two countries see each other on the leaderboards once the server is available", async () => {
  const address = await startServer();
  /** Ends a game, and chooses a name and an avatar when the leaderboards ask for them. */
  const play = async (locale: string, score: number, name: string, face: number) => {
    const stored = { current_game_v1: JSON.stringify({ ...lostGame, score }) };
    const phone = new Phone({ locale, stored });
    const page = await phone.open(`${address}/endless`);
    await page.locator(".game-over").waitFor();
    // Blocked only after the game is over, so that the ranking page starts with a failure. Nobody
    // taps a retry button later: the failure has to disappear after the profile is confirmed.
    await page.route(calls, (route) => route.abort());
    await page.goto(`${address}/ranking`);
    const failure = page.locator(".ranking-failed");
    await failure.waitFor();
    await page.unroute(calls);
    await page.getByRole("textbox").fill(name);
    await page.locator(".avatar-cell").nth(face).click();
    await page.locator(".profile-confirm").click();
    await failure.waitFor({ state: "detached" });
    // The aborted calls may have been recorded as errors, which would fail the test when the phone
    // ends. The array is emptied, not replaced, because the page's watcher keeps writing to it.
    phone.errors.length = 0;
    return page;
  };
  const pages = await Promise.all([play("en-US", 700, "Ada", 20), play("de-DE", 900, "Bärbel", 0)]);
  for (const page of pages) {
    // Each attempt of the poll reloads the page, since the other player's score may arrive after
    // the list was first shown.
    const listed = async () => {
      await page.reload();
      await page.locator(".ranking-list .ranking-row").first().waitFor();
      const rows = await page.locator(".ranking-list .ranking-row").all();
      return Promise.all(
        rows.map(async (row) => {
          const face = await row.locator(".user-avatar").getAttribute("src");
          const name = await row.locator(".player-name").innerText();
          // The first number in the picture's address identifies the avatar. In a template, the
          // match becomes plain text, so Ada's row reads "Ada 20 700".
          return `${name} ${face?.match(/\d+/)} ${await row.locator(".score-plate").innerText()}`;
        }),
      );
    };
    await expect.poll(listed).toEqual(["Bärbel 0 900", "Ada 20 700"]);
  }
});

test("a long leaderboard can be scrolled to its last row", async () => {
  const page = await new Phone().open("/settings");
  // The phone has no context until its first page is open, so the lists are prepared between that
  // and the visit to the ranking page.
  await serveLeaderboards(page.context(), 100);
  await page.goto(new URL("/ranking", page.url()).href);
  const rows = page.locator(".ranking-list .ranking-row");
  await expect.poll(() => rows.count()).toBe(100);
  expect(await rows.locator(".place-mark").last().textContent()).toBe("100");
});
