/*
 * These tests use the tools that testers see in their own build of the game. Each one opens a page
 * with stored progress, uses a tool, and checks that the game follows: other levels, more hints, a
 * won event or a grown plant. The address is awaited once at the top, and all tests share it.
 */
import { expect, test } from "vitest";
import { testersGame } from "./deployments";
import { JigsawHand } from "./jigsaw-hand";
import { Phone } from "./phone";

const { address } = await testersGame();

/** Opens a page as a tester with these stored texts. */
function openPage(path: string, stored: Readonly<Record<string, string>>) {
  // The stored texts come last, so a test could also override the debug setting.
  const phone = new Phone({ stored: { debug_enable: "true", ...stored } });
  return phone.open(address + path);
}

async function openGame(path: string, stored: Readonly<Record<string, string>>) {
  const page = await openPage(path, stored);
  const debug = page.getByRole("button", { name: "Debug" });
  await debug.waitFor();
  return { page, debug };
}

test("testers can add hints, and replace the current jigsaw level with any other", async () => {
  // The stored index counts from 0, so 700 is shown as level 701.
  const { page, debug } = await openGame("/casual-game", {
    current_casual_game_index_local_v4: "700",
    casual_game_max_index_local_v4: "700",
  });
  await debug.click();
  await page.getByRole("button", { name: "+10 Hint" }).click();
  // The number must stand alone, twice in the same name, so 100 or 110 wouldn't match.
  await page.getByRole("button", { name: /\b10\b.*\b10\b/ }).waitFor();
  await page.getByRole("button", { name: "level debug" }).click();
  // The list is scrolled to the current level.
  await page.getByRole("button", { name: "701 jigsaw_701 current" }).waitFor();
  await page.getByRole("searchbox").fill("24");
  // Without an exact match, the name would also fit longer ones that contain it, such as that of
  // level 124.
  await page.getByRole("button", { name: "24 jigsaw_24", exact: true }).click();
  await page.getByRole("heading", { name: "CasualList(24/1000)" }).waitFor();
  await page.goBack();
  await page.getByText("LEVEL 24").waitFor();
  const hand = new JigsawHand(page, { width: 390, height: 844 });
  await hand.waitUntilReady("jigsaw_701");
  expect(await hand.playOne()).toBe(true);
});

// The first column only completes the title. The second goes into the stored level index.
test.each([
  ["points", 0],
  ["items", 1],
])("testers can win an event's level of %s", async (_, level) => {
  const { page, debug } = await openGame("/activity-game", {
    game_over_count: "1",
    activity_level_index: `41/${level}/1`,
  });
  const next = page.getByRole("button", { name: "Next" });
  // The tools are hidden while the level opens.
  while (!(await next.isVisible())) {
    await debug.click();
    await page.getByText("Add score/collection").click();
    await page.getByText("Add score/collection").waitFor({ state: "detached" });
    await debug.or(next).waitFor();
  }
  await next.click();
});

test("testers can make the event's plant grow, and reset it", async () => {
  const page = await openPage("/activity-progress", {
    game_over_count: "1",
    activity_first_show_at: "1",
    activity_level_index: "41/3/1",
  });
  // The stored 3 counts from 0 and stands for level 4, so growing once leads to level 5, and the
  // reset back to level 1.
  await page.getByRole("button", { name: "TEST NEXT LEVEL" }).click();
  // The mark of the growing plant is awaited first, so a jump to the next level without any growth
  // wouldn't pass.
  await page.locator(".activity-stuff[data-growing]").waitFor();
  await page.getByRole("button", { name: "PLAY LEVEL 5" }).waitFor();
  await page.getByRole("button", { name: "TEST RESET LEVEL" }).click();
  await page.getByRole("button", { name: "PLAY LEVEL 1" }).waitFor();
});
