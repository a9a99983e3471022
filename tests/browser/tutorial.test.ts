/*
 * Follows the hand that the game shows to new or stuck players, and checks that its advice leads
 * to the goal. The page is first opened blank so that the hand can be watched from the moment the
 * game loads. Each test then repeats the hand's moves and reads the stored game to see their
 * effect.
 */
import type { Page } from "playwright-core";
import { expect, inject, test } from "vitest";
import { lostGame } from "../support/lost-game";
import { followHand, watchHand } from "./follow-hand";
import { waitForGame } from "./hand";
import { Phone } from "./phone";

/** Opens a page on which `followHand` works. */
async function open(path: string, options: ConstructorParameters<typeof Phone>[0]): Promise<Page> {
  const page = await new Phone(options).open("about:blank");
  await watchHand(page);
  await page.goto(inject("address") + path);
  return page;
}

/**
 * A missing value reads as an empty text, which matches none of the patterns below, so polling
 * goes on until something is stored.
 */
const readStored = (page: Page, name: string): Promise<string> =>
  page.evaluate((name) => localStorage.getItem(`CapacitorStorage.${name}`) ?? "", name);

test("a new player can complete the lessons by following the hand, on large and small phones", async () => {
  const learn = async (viewport: { width: number; height: number }) => {
    const page = await open("/guide", { viewport, isNew: true });
    for (const lesson of ["Jigsaw Mode", "Place the", "Clear multiple lines"]) {
      await page.getByText(lesson).waitFor();
      // The old board stays visible until the next one has replaced it.
      await page.locator(".guide-board[data-leaving]").waitFor({ state: "detached" });
      // The text of a lesson can appear before its board takes touches, so three waits come before
      // each move.
      await waitForGame(page);
      await followHand(page);
    }
    await page.getByText("to help you").waitFor();
    // Switch rotation on, rotate the piece, and place it.
    for (let move = 0; move < 3; move++) await followHand(page);
    await page.locator(".lesson").waitFor({ state: "detached" });
    const { currentCandidateList } = JSON.parse(await readStored(page, "current_game_v1"));
    // Leaving the lessons must start a real game with exactly these pieces, in this order.
    expect(currentCandidateList).toEqual(["1-1,1|1,1", "1-1,0|1,1", "1-1|1|1", "0-1"]);
  };
  // Each size has its own phone with its own storage, so both can learn at the same time.
  await Promise.all([learn({ width: 390, height: 844 }), learn({ width: 360, height: 512 })]);
});

test.each([
  {
    name: "the first daily challenge",
    path: "/challenge/v2/20270101",
    key: "daily_user_guide",
    done: /false/,
  },
  { name: "the first jigsaw level", path: "/casual-game", key: "current_casual_game_v1", done: /"0-/ },
  {
    name: "a game with a piece that fits nowhere",
    path: "/endless",
    game: { ...lostGame, currentCandidateList: ["1-1,1,1", "0-1", "0-1", "0-1"] },
    key: "current_game_v1",
    // The piece is in the holder slot.
    done: /"1-[^"]*"\]/,
  },
])("the hand shows a helpful move in $name", async ({ path, game, key, done }) => {
  // Only the last case brings a game; the others start with nothing stored.
  const stored = game && { current_game_v1: JSON.stringify(game) };
  const page = await open(path, { stored });
  await waitForGame(page);
  // Without this check, a pattern that already matches at the start would pass even if the hand
  // did nothing.
  expect(await readStored(page, key)).not.toMatch(done);
  await followHand(page);
  await expect.poll(() => readStored(page, key)).toMatch(done);
});
