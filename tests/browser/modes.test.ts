/*
 * Starts on the home page and enters three kinds of games by their buttons, makes one move in each
 * and goes back. One page is used for all of them, so each round depends on the previous game
 * being closed.
 */
import { expect, test } from "vitest";
import { ActivityHand } from "./activity-hand";
import { Hand } from "./hand";
import { JigsawHand } from "./jigsaw-hand";
import { Phone } from "./phone";

const size = { width: 390, height: 844 };

/** A player who has already seen today's dialogs and the weekly event's introduction. */
const stored = {
  pref_accepted_privacy: "true",
  signin_last_time: `${Date.now()}`,
  game_over_count: "1",
  activity_first_show_at: "1",
  task_first_complete_guide: "false",
};

test("home leads to the classic game, the jigsaw and the event, and each can be played", async () => {
  const page = await new Phone({ stored }).open();
  const tap = (selector: string) => page.locator(`.route:not([inert]) ${selector}`).click();
  // Each way is a list of taps in order; the event needs two, the others one.
  for (const { way, hand } of [
    { way: [".home-classic button"], hand: new Hand(page, size) },
    { way: [".home-box-purple"], hand: new JigsawHand(page, size) },
    { way: [".activity-btn", "button:has-text('PLAY LEVEL')"], hand: new ActivityHand(page, size) },
  ]) {
    for (const selector of way) await tap(selector);
    await hand.waitUntilReady();
    // The hands return different things for a successful move, such as true or the new state of
    // the game.
    expect(await hand.playOne()).toBeTruthy();
    await page.goBack();
    // Without this wait, the next round could mistake the old canvas for its own.
    await page.locator(".game-canvas").waitFor({ state: "detached" });
  }
});
