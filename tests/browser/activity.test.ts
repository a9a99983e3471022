import { readFileSync } from "node:fs";
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import type { BAActivity } from "../../src/activity/rules/activity";
import { activityListPath } from "../../src/activity/rules/activity-list";
import { ActivityHand } from "./activity-hand";
import { whenStored } from "./database";
import { waitForGame } from "./hand";
import { MortalPhone, Phone } from "./phone";

const size = { width: 390, height: 844 };

const activities: BAActivity[] = JSON.parse(
  readFileSync(new URL(`../../public/${activityListPath}`, import.meta.url), "utf8"),
);
const guide = activities.find(({ id }) => id === "41") as BAActivity;

/** What lies on the phone of a player who has come so far in the guide. */
const storedAt = (levelIndex: number) => ({
  game_over_count: "1",
  activity_first_show_at: "1",
  activity_level_index: `41/${levelIndex}/1`,
});

async function visit(phone: Phone, levelIndex: number): Promise<Page> {
  const page = await phone.open("/activity-progress");
  await page.getByRole("button", { name: `PLAY LEVEL ${levelIndex + 1}` }).click();
  return page;
}

/** Goes on with a level that was left. */
async function takeUp(levelIndex: number, state: { b_d: string[]; c_l: string[]; c_m: object }) {
  const { levelId, type } = guide.levels[levelIndex] as BAActivity["levels"][number];
  const left = { a_i: "41", l_i: levelId, l_t: type, score: 0, step: 5, duration: 1000, ...state };
  const text = JSON.stringify(left);
  const stored = { ...storedAt(levelIndex), current_activity_game: text };
  const page = await visit(new Phone({ stored }), levelIndex);
  // Such a level says nothing first, but it is saved anew.
  await page.waitForFunction(
    (before) => localStorage.getItem("CapacitorStorage.current_activity_game") !== before,
    text,
  );
  await waitForGame(page);
  return page;
}

/** The same with a level that lacks a single one of what it collects. */
function takeUpNearlyWon(levelIndex: number): Promise<Page> {
  const { collections = [] } = guide.levels[levelIndex] as BAActivity["levels"][number];
  const [item = { id: 0 }] = collections;
  const row = Array.from({ length: 100 }, (_, index) => (index < 9 ? `1:1:${item.id}` : "0"));
  const missing = Object.fromEntries(collections.map(({ id }) => [id, id === item.id ? 1 : 0]));
  return takeUp(levelIndex, { b_d: row, c_l: ["1-1", "0-1", "0-1", "0-1"], c_m: missing });
}

test("the last level of a group lets the plant grow, and earns a trophy", async () => {
  const last = (guide.groupIndices[1] ?? 0) - 1;
  const page = await takeUpNearlyWon(last);
  expect(await new ActivityHand(page, size).playOne()).toBe(false);
  await page.getByRole("button", { name: "Next" }).click();
  await page.locator(".activity-stuff[data-growing]").waitFor();
  await page.getByRole("button", { name: `PLAY LEVEL ${last + 2}` }).waitFor();
  await page.goto(new URL("/achievement", page.url()).href);
  await page.locator(".award").getByText("Sunflower").waitFor();
});

test("a next level that takes long to come leaves the player a way back", async () => {
  const page = await takeUpNearlyWon(1);
  expect(guide.levels[2]?.type).toBe("jigsaw");
  await page.route(/\/assets\/levels\//, () => {});
  expect(await new ActivityHand(page, size).playOne()).toBe(false);
  await page.getByRole("button", { name: "Next" }).click();
  await page.locator(".game-loading").getByRole("button", { name: "Back" }).click();
  await page.getByRole("button", { name: "PLAY LEVEL 3" }).waitFor();
});

test("a lost level can be tried again", async () => {
  // Three in a row are free nowhere.
  const stripes = Array.from({ length: 100 }, (_, index) =>
    (Math.floor(index / 10) + index) % 3 === 0 ? "0" : "1",
  );
  const page = await takeUp(0, { b_d: stripes, c_l: ["1-1", "1-1,1,1", "0-1", "0-1"], c_m: {} });
  const hand = new ActivityHand(page, size);
  expect(await hand.playOne()).toBe(false);
  await page.getByRole("button", { name: "Retry" }).click();
  await hand.sitDown();
  expect(await hand.playOne()).toBe(true);
});

test("a level that was won counts, also when the browser is killed while it celebrates", async () => {
  const jigsaw = guide.levels.findIndex(({ type }) => type === "jigsaw");
  const phone = new MortalPhone({ stored: storedAt(jigsaw) });
  const page = await visit(phone, jigsaw);
  const hand = new ActivityHand(page, size);
  await hand.sitDown();
  await hand.win();
  await whenStored(page);
  await phone.kill();
  const later = await phone.open("/activity-progress");
  await later.getByRole("button", { name: `PLAY LEVEL ${jigsaw + 2}` }).waitFor();
});
