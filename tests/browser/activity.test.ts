import { readFileSync } from "node:fs";
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import type { BAActivity } from "../../src/activity/rules/activity";
import { activityListPath } from "../../src/activity/rules/activity-list";
import { ActivityHand } from "./activity-hand";
import { Phone } from "./phone";

const size = { width: 390, height: 844 };

const activities: BAActivity[] = JSON.parse(
  readFileSync(new URL(`../../public/${activityListPath}`, import.meta.url), "utf8"),
);
const guide = activities.find(({ id }) => id === "41") as BAActivity;

/** Opens the activity for a player who has come so far in the guide. */
async function visit(page: Page, levelIndex: number, saved = {}): Promise<void> {
  const texts = {
    game_over_count: "1",
    activity_first_show_at: "1",
    activity_level_index: `41/${levelIndex}/1`,
    ...saved,
  };
  await page.evaluate((texts) => {
    for (const [name, text] of Object.entries(texts)) localStorage.setItem(`CapacitorStorage.${name}`, text);
  }, texts);
  await page.goto(new URL("/activity-progress", page.url()).href);
  await page.getByRole("button", { name: `PLAY LEVEL ${levelIndex + 1}` }).click();
}

test("the last level of a group lets the plant grow, and earns a trophy", async () => {
  const phone = new Phone();
  const page = await phone.open("/theme");
  const last = (guide.groupIndices[1] ?? 0) - 1;
  const { levelId, type, collections = [] } = guide.levels[last] as BAActivity["levels"][number];
  const [item = { id: 0 }] = collections;
  const row = Array.from({ length: 100 }, (_, index) => (index < 9 ? `1:1:${item.id}` : "0"));
  await visit(page, last, {
    current_activity_game: JSON.stringify({
      a_i: "41",
      l_i: levelId,
      l_t: type,
      b_d: row,
      c_l: ["1-1", "0-1", "0-1", "0-1"],
      c_m: Object.fromEntries(collections.map(({ id }) => [id, id === item.id ? 1 : 0])),
      score: 0,
      step: 5,
      duration: 1000,
    }),
  });
  // A level that is taken up says nothing first.
  await page.locator(".game-canvas").waitFor();
  await page.waitForTimeout(1500);
  expect(await new ActivityHand(page, size).playOne()).toBe(false);
  await page.getByRole("button", { name: "Next" }).click();
  await page.locator(".activity-stuff[data-growing]").waitFor();
  await page.getByRole("button", { name: `PLAY LEVEL ${last + 2}` }).waitFor();
  await page.goto(new URL("/achievement", page.url()).href);
  await page.locator(".award").getByText("Sunflower").waitFor();
});

test("a level that was won counts, also when the browser is killed while it celebrates", async () => {
  const phone = new Phone();
  const page = await phone.open("/theme");
  const jigsaw = guide.levels.findIndex(({ type }) => type === "jigsaw");
  await visit(page, jigsaw);
  const hand = new ActivityHand(page, size);
  await hand.sitDown();
  await hand.win();
  await phone.kill();
  const later = await phone.open("/activity-progress");
  await later.getByRole("button", { name: `PLAY LEVEL ${jigsaw + 2}` }).waitFor();
});
