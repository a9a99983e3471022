/*
 * Plays activity levels in a browser, often from a saved state that is one move away from the
 * result under test. `continueLevel` stores such a state and opens the level, and
 * `continueNearlyWon` gives it a board that lacks one cell of a full row. `ActivityHand` then
 * makes the moves, and the tests check what follows a win, a loss, a slow download or a killed
 * browser.
 */
import { readFileSync } from "node:fs";
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import type { BAActivity } from "../../src/activity/rules/activity";
import { activityListPath } from "../../src/activity/rules/activity-list";
import { ActivityHand } from "./activity-hand";
import { whenStored } from "./database";
import { waitForGame } from "./hand";
import { KillablePhone, Phone } from "./phone";

const size = { width: 390, height: 844 };

const activities: BAActivity[] = JSON.parse(
  readFileSync(new URL(`../../public/${activityListPath}`, import.meta.url), "utf8"),
);
/**
 * The same id stands in `storedAt` and in the saved game's `a_i`, and all three have to agree.
 */
const guide = activities.find(({ id }) => id === "41") as BAActivity;

/** The stored texts of a player who has reached this level of the guide. */
const storedAt = (levelIndex: number) => ({
  game_over_count: "1",
  activity_first_show_at: "1",
  activity_level_index: `41/${levelIndex}/1`,
});

async function visit(phone: Phone, levelIndex: number): Promise<Page> {
  const page = await phone.open("/activity-progress");
  // Indices count from 0 and the labels from 1, so index 2 is behind `PLAY LEVEL 3`.
  await page.getByRole("button", { name: `PLAY LEVEL ${levelIndex + 1}` }).click();
  return page;
}

/** Continues a saved level. */
async function continueLevel(levelIndex: number, state: { b_d: string[]; c_l: string[]; c_m: object }) {
  const { levelId, type } = guide.levels[levelIndex] as BAActivity["levels"][number];
  // `ActivityHand` reads `l_t`, `l_i`, `b_d` and `c_l` back from the stored text, so the keys must
  // be those that the app saves.
  const left = { a_i: "41", l_i: levelId, l_t: type, score: 0, step: 5, duration: 1000, ...state };
  const text = JSON.stringify(left);
  const stored = { ...storedAt(levelIndex), current_activity_game: text };
  const page = await visit(new Phone({ stored }), levelIndex);
  // A continued level doesn't show its goal, but is saved again.
  await page.waitForFunction(
    (before) => localStorage.getItem("CapacitorStorage.current_activity_game") !== before,
    text,
  );
  await waitForGame(page);
  return page;
}

/** Continues a level that needs only one more item. */
function continueNearlyWon(levelIndex: number): Promise<Page> {
  const { collections = [] } = guide.levels[levelIndex] as BAActivity["levels"][number];
  const [item = { id: 0 }] = collections;
  // Nine cells of the top row hold the item and the tenth is empty, so the tray's single cell can
  // complete the row.
  const row = Array.from({ length: 100 }, (_, index) => (index < 9 ? `1:1:${item.id}` : "0"));
  // Just the first item is still missing, and once: ids 3 and 5 give `{ 3: 1, 5: 0 }`.
  const missing = Object.fromEntries(collections.map(({ id }) => [id, id === item.id ? 1 : 0]));
  return continueLevel(levelIndex, { b_d: row, c_l: ["1-1", "0-1", "0-1", "0-1"], c_m: missing });
}

test("after the last level of a group, the plant grows and the player gets a trophy", async () => {
  // The level before the second group. If that group starts at index 5, `last` is 4 and the next
  // button says `PLAY LEVEL 6`.
  const last = (guide.groupIndices[1] ?? 0) - 1;
  const page = await continueNearlyWon(last);
  expect(await new ActivityHand(page, size).playOne()).toBe(false);
  await page.getByRole("button", { name: "Next" }).click();
  await page.locator(".activity-stuff[data-growing]").waitFor();
  await page.getByRole("button", { name: `PLAY LEVEL ${last + 2}` }).waitFor();
  await page.goto(new URL("/achievement", page.url()).href);
  await page.locator(".award").getByText("Sunflower").waitFor();
});

test("while the next level is loading slowly, the player can go back", async () => {
  const page = await continueNearlyWon(1);
  // The test needs a jigsaw as the next level, because its pictures are read from the folder that
  // is held back below.
  expect(guide.levels[2]?.type).toBe("jigsaw");
  // A handler that neither continues nor aborts leaves the request pending, so the loading screen
  // stays.
  await page.route(/\/assets\/levels\//, () => {});
  expect(await new ActivityHand(page, size).playOne()).toBe(false);
  await page.getByRole("button", { name: "Next" }).click();
  await page.locator(".game-loading").getByRole("button", { name: "Back" }).click();
  await page.getByRole("button", { name: "PLAY LEVEL 3" }).waitFor();
});

test("a lost level can be tried again", async () => {
  // No three cells in a row are free.
  const stripes = Array.from({ length: 100 }, (_, index) =>
    (Math.floor(index / 10) + index) % 3 === 0 ? "0" : "1",
  );
  // The single cell fits, but the piece of three doesn't. Each row and column has at least three
  // free cells, so filling one clears nothing and the first move loses the level.
  const page = await continueLevel(0, { b_d: stripes, c_l: ["1-1", "1-1,1,1", "0-1", "0-1"], c_m: {} });
  const hand = new ActivityHand(page, size);
  expect(await hand.playOne()).toBe(false);
  await page.getByRole("button", { name: "Retry" }).click();
  await hand.waitUntilReady();
  expect(await hand.playOne()).toBe(true);
});

test("a won level counts even if the browser is killed during the celebration", async () => {
  const jigsaw = guide.levels.findIndex(({ type }) => type === "jigsaw");
  const phone = new KillablePhone({ stored: storedAt(jigsaw) });
  const page = await visit(phone, jigsaw);
  const hand = new ActivityHand(page, size);
  await hand.waitUntilReady();
  await hand.win();
  // A kill during a write could lose the win, so the test waits for the storage first. It doesn't
  // tap anything in between.
  await whenStored(page);
  await phone.kill();
  const later = await phone.open("/activity-progress");
  await later.getByRole("button", { name: `PLAY LEVEL ${jigsaw + 2}` }).waitFor();
});
