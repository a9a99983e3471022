/*
 * Checks that progress, settings, coins and logs survive kills, reloads, closed pages, a second
 * window, full local storage and a silent database. Most tests play moves with a `Hand`, end or
 * disturb the page, and compare what the next page shows with what was there before. A hand
 * belongs to one page, so each new page needs its own, and it has to be ready before it plays or
 * looks.
 */
import type { Page } from "playwright-core";
import { expect, inject, test } from "vitest";
import { centreOf } from "../../src/canvas/geometry";
import { measureBar } from "../../src/puzzle/canvas/bar/bar-measure";
import { getMatched } from "../../src/puzzle/rules/board-helper";
import { emptyGame } from "../../src/puzzle/rules/game-data";
import { request, whenStored } from "./database";
import { Hand, waitForGame } from "./hand";
import { KillablePhone, Phone } from "./phone";

/**
 * The hand derives the places of things on the canvas from this size, so clicks would miss in a
 * window of another size.
 */
const size = { width: 390, height: 844 };

test("nothing that was earned or chosen is lost if the page is killed, reloaded or closed", async () => {
  // One point is missing for the coins of the first round.
  const stored = {
    current_game_v1: JSON.stringify({ ...emptyGame, score: 199 }),
    // Completing a round is also a task: its guide would open at any moment.
    task_first_complete_guide: "false",
  };
  const phone = new KillablePhone({ stored });
  let page = await phone.open("/endless");
  await new Hand(page, size).waitUntilReady();
  await withMenu(page, (sound) => sound.click());

  const ends = [
    async () => {
      // Killing gives the page no chance to finish, so this end waits for the stored move first.
      // The other two follow right after the move.
      await whenStored(page);
      await phone.kill();
      return phone.open("/endless");
    },
    async () => {
      await page.reload();
      return page;
    },
    async () => {
      // The new page is opened first, so that the context keeps a page, but it loads the game only
      // once the old one is closed.
      const next = await page.context().newPage();
      await page.close();
      await next.goto(`${inject("address")}/endless`);
      return next;
    },
  ];
  // Each end hands its page to the next round, so all three happen to the same game, with score
  // and coins carried along.
  for (const end of ends) {
    const before = await new Hand(page, size).playOne();
    const coins = await coinsOf(page);
    expect(coins).toBeGreaterThan(0);

    page = await end();
    const hand = new Hand(page, size);
    await hand.waitUntilReady();
    expect((await hand.look())?.score).toBe(before?.score);
    expect(await coinsOf(page)).toBe(coins);
    await withMenu(page, async (sound) => expect(await sound.getAttribute("aria-checked")).toBe("false"));
  }
});

test("a window that gets the focus again loads what another one has stored meanwhile", async () => {
  const phone = new Phone();
  const page = await phone.open("/endless");
  await new Hand(page, size).waitUntilReady();
  // Wait until this page has stored everything, or it would make the other one reload.
  await page.locator(".home-panel").waitFor({ state: "attached" });
  let stored = "";
  await expect
    .poll(
      async () => {
        // The first look is compared with an empty text, so it takes at least two equal looks, two
        // seconds apart, to go on.
        const before = stored;
        stored = await page.evaluate(() => JSON.stringify(localStorage));
        return stored === before;
      },
      { interval: 2000 },
    )
    .toBe(true);
  const other = await page.context().newPage();
  await other.goto(page.url());
  const otherHand = new Hand(other, size);
  await otherHand.waitUntilReady();
  await otherHand.playOne();

  // Start waiting before the focus event, or the reload could be over before anyone listens.
  const reloaded = page.waitForEvent("load");
  await page.bringToFront();
  // Headless browsers don't send this event. The page reloads before the call could return, so send it later.
  await page.evaluate(() => {
    setTimeout(() => window.dispatchEvent(new Event("focus")));
  });
  await reloaded;
  const hand = new Hand(page, size);
  await hand.waitUntilReady();
  // The other window has made the first move. If this page had kept its old game, its own move
  // would be step 1 rather than 2.
  expect((await hand.playOne())?.step).toBe(2);
});

test("every move is stored even if the browser's local storage is full", async () => {
  const phone = new KillablePhone();
  const begun = await phone.open("/endless");
  const hand = new Hand(begun, size);
  await hand.waitUntilReady();
  const game = await hand.look();
  await begun.evaluate(fillStorage);
  // In opposite corners, the second piece always has room.
  for (const [slot, corner] of [0, -1].entries()) {
    const piece = game?.pieces[slot];
    // The board was read before both moves. Taking the first match for one piece and the last for
    // the other keeps them apart, so the second position is still free after the first move.
    const position = piece && getMatched(game.board, piece.shape, 100).at(corner);
    if (position) await hand.place(piece, position);
    // The stored changes contain JSON as text, and turning them into JSON again escapes the inner
    // quotes. The comma in the pattern keeps step 1 from matching step 10.
    const copies = async () => JSON.stringify(await request(begun, "changes", "getAll"));
    await expect.poll(copies).toContain(`\\"step\\":${slot + 1},`);
  }
  await phone.kill();

  const page = await phone.open("/endless");
  const nextHand = new Hand(page, size);
  await nextHand.waitUntilReady();
  // The first start had to cope with full storage. Now there is room again, and another reload
  // must not bring back an older state.
  await page.evaluate(() => localStorage.removeItem("filler"));
  await page.reload();
  await nextHand.waitUntilReady();
  expect((await nextHand.look())?.step).toBe(2);
});

test("pictures of later levels appear even if the browser's database never answers", async () => {
  // The stored index counts from zero, so 60 is shown as level 61.
  const level = { current_casual_game_index_local_v4: "60", casual_game_max_index_local_v4: "60" };
  const page = await new Phone({ stored: level }).open("about:blank");
  await page.addInitScript(() => {
    // The request looks normal but never reports success or failure, so code that waits for it
    // would wait forever.
    IDBFactory.prototype.open = () => ({}) as IDBOpenDBRequest;
  });
  await page.goto(`${inject("address")}/casual-game`);
  await waitForGame(page);
  await page.getByText("LEVEL 61").waitFor();
});

test("moves are written to the day's log, and older logs are deleted to make room", async () => {
  const phone = new Phone();
  const page = await phone.open("/endless");
  const hand = new Hand(page, size);
  await hand.waitUntilReady();
  const text = "x".repeat(2 ** 20);
  await request(page, "log", "put", { name: "26_12_31", text }, ["26_12_31", 1, text.length]);
  // The old log was added behind the game's back, so the game has to start again with it already
  // in the database.
  await page.reload();
  await hand.waitUntilReady();
  await hand.playOne();
  const logged = async () => JSON.stringify(await request(page, "log", "getAll"));
  // Wait for the new entry first; only then does it mean something that the old log is gone.
  await expect.poll(logged).toContain("hideList:true");
  expect(await logged()).not.toContain("26_12_31");
});

/** Fills the local storage to the last character. */
function fillStorage(): void {
  // Tries ever smaller pieces and keeps those that fit. With room for 11 more characters, 8 fits,
  // 4 fails, 2 and 1 fit, which makes 11. A failed attempt leaves the stored value as it was, and
  // going down to 1 leaves no gap.
  let filler = "";
  for (let length = 2 ** 23; length >= 1; length /= 2) {
    try {
      localStorage.setItem("filler", filler + "x".repeat(length));
      filler += "x".repeat(length);
    } catch {
      // Try half of it.
    }
  }
}

async function withMenu(page: Page, act: (sound: ReturnType<Page["locator"]>) => Promise<void>) {
  const sound = page.getByRole("switch", { name: "Sound" });
  // The menu button is drawn on the canvas, so there is no element to click and its place has to
  // be calculated.
  const { x, y } = centreOf(measureBar(new Hand(page, size).layout.barRect).menu);
  await page.mouse.click(x, y);
  await act(sound);
  await page.goBack();
  // The menu must be gone before the caller goes on, or it could take the next touch.
  await sound.waitFor({ state: "detached" });
}

const coinsOf = (page: Page): Promise<number> =>
  page.evaluate(
    () => JSON.parse(localStorage.getItem("CapacitorStorage.local_cache") ?? "{}").config_coin_balance,
  );
