/*
 * Plays the jigsaw at /casual-game through a JigsawHand, which reads the board with look and moves
 * pieces with playOne, solve or placeNext. Before a hand touches a newly opened page or level,
 * waitUntilReady has to finish. Pages share progress only through what the browser stores: texts
 * in localStorage under the prefix "CapacitorStorage.", and picture packs in the IndexedDB
 * database "storage". Several tests disturb this on purpose, by killing the browser, answering
 * with the wrong content, delaying a hint or going offline, and then check that play goes on.
 */
import { expect, inject, test } from "vitest";
import { whenStored } from "./database";
import { holdTimers } from "./hold-timers";
import { JigsawHand } from "./jigsaw-hand";
import { KillablePhone, Phone } from "./phone";

test("jigsaw levels can be played one after another, with a hint and a restart, on large and small phones", async () => {
  const sizes = [
    { width: 390, height: 844 },
    { width: 360, height: 640 },
  ] as const;
  const page = await new Phone({ viewport: sizes[0] }).open("/casual-game");
  // Both hands drive the same page, but each is bound to one screen size. The second may only be
  // used once the viewport has been changed to its size.
  const [first, hand] = [new JigsawHand(page, sizes[0]), new JigsawHand(page, sizes[1])];
  await first.waitUntilReady();
  await first.solve();

  await page.setViewportSize(sizes[1]);
  await hand.waitUntilReady("jigsaw_1");
  await hand.playOne();
  await hand.press("hint");
  await expect.poll(async () => (await hand.look()).board.hintList).toHaveLength(1);
  await hand.press("restart");
  // One piece still has a place after the restart, so the expected length is one, not zero.
  await expect.poll(async () => (await hand.look()).pieces.filter(({ place }) => place)).toHaveLength(1);
  await hand.solve();
  await hand.waitUntilReady("jigsaw_2");
  await page.getByText("LEVEL 3").waitFor();
});

test("a level continues where the player left it", async () => {
  const phone = new KillablePhone();
  const size = { width: 390, height: 844 };
  const page = await phone.open("/casual-game");
  const hand = new JigsawHand(page, size);
  await hand.waitUntilReady();
  await hand.playOne();
  const before = await hand.look();
  // The kill gives the page no chance to save, so the move must have reached the storage before
  // it.
  await whenStored(page);
  await phone.kill();

  const later = new JigsawHand(await phone.open("/casual-game"), size);
  await later.waitUntilReady();
  expect(String((await later.look()).pieces)).toBe(String(before.pieces));
  expect(await later.playOne()).toBe(true);
});

test("if the network sends another page instead of the levels, they can be requested again", async () => {
  const page = await new Phone().open("about:blank");
  const lists = /\/assets\/levels\//;
  // Without a status, fulfill answers 200. The request itself therefore succeeds, and only its
  // content shows that something went wrong.
  await page.route(lists, (route) => route.fulfill({ contentType: "text/html", body: "<p>Log in" }));
  await page.goto(`${inject("address")}/casual-game`);
  await page.getByText("Loading failed").waitFor();
  // The route has to go before the tap, or the retry would receive the same wrong page.
  await page.unroute(lists);
  await page.getByRole("button", { name: "Retry" }).click();
  await new JigsawHand(page, { width: 390, height: 844 }).waitUntilReady();
});

test("a hint that arrives while a finger holds its piece puts the piece where it belongs", async () => {
  const size = { width: 390, height: 844 };
  // A square level, whose pieces can be placed anywhere, and no hints left.
  const stored = { current_casual_game_index_local_v3: "3", casual_game_max_index_local_v3: "3" };
  const page = await new Phone({ stored }).open("/casual-game");
  const hand = new JigsawHand(page, size);
  await hand.waitUntilReady();
  // The timers are held before the hint is requested, so that it can't arrive until release is
  // called, when the finger is already holding the piece.
  const hint = await holdTimers(page, 600);
  await hand.press("hint");
  await page.locator(".stand-in").waitFor();
  // Waiting for the element to appear first matters: a wait for "detached" alone would succeed at
  // once if it wasn't there yet.
  await page.locator(".stand-in").waitFor({ state: "detached" });

  const { mouse } = page;
  // placeNext gets a mouse whose up does nothing, so the piece stays held after the move. The
  // other two methods are bound because they are called on this object instead of the real mouse.
  const holding = { move: mouse.move.bind(mouse), down: mouse.down.bind(mouse), up: async () => {} };
  const engine = await hand.look();
  const { row, col } = engine.pieces[0]?.target ?? {};
  // Picks a cell that is never the target: a piece that belongs at 2,3 is dragged to 0,0, and one
  // that belongs at 0,0 is dragged to 1,1.
  const wrong = row || col ? { row: 0, col: 0 } : { row: 1, col: 1 };
  await new JigsawHand(page, size, holding).placeNext(engine, true, wrong);
  await hint.release();
  await expect.poll(async () => (await hand.look()).board.hintList).toHaveLength(1);
  // This is the real release. The poll above ensures that the hint is on the board while the piece
  // is still held.
  await mouse.up();
  await page.waitForTimeout(500);
  const pieces: string[] = await page.evaluate(() => {
    const level = localStorage.getItem("CapacitorStorage.current_casual_game_v1");
    return JSON.parse(level ?? "").currentCandidateList;
  });
  // The first entry must start with "0-" and end with the target, not with the cell under the
  // finger. For the target 2,3 it has to end with "-2,3".
  expect(pieces[0]).toMatch(new RegExp(`^0-.*-${row},${col}$`));
});

test("an offline player can wait for the pack with the next levels' pictures", async () => {
  const phone = new Phone({ serviceWorkers: "allow" });
  const size = { width: 390, height: 844 };
  const page = await phone.open("/theme");
  // Everything except the packs is on the phone then.
  await page.waitForFunction(() => navigator.serviceWorker.controller);
  // The level at index 49 is solved offline below. The one after it, jigsaw_50, needs the pack
  // that isn't on the phone.
  await page.evaluate(() =>
    localStorage.setItem("CapacitorStorage.current_casual_game_index_local_v4", "49"),
  );
  // The wait starts before the navigation, so that a quick response isn't missed. It is awaited
  // before the phone goes offline.
  const hasLoggedIn = page.waitForResponse(/\/tokens\//);
  await page.goto(new URL("/casual-game", page.url()).href);
  const hand = new JigsawHand(page, size);
  await hand.waitUntilReady();
  await hasLoggedIn;
  await page.context().setOffline(true);
  await hand.solve();
  await page.getByText("Loading failed").waitFor();
  // The Retry button may vanish by itself from here on. A normal click would wait for it, whereas
  // evaluateAll acts on what is there now and does nothing for an empty list.
  await page.context().setOffline(false);
  // The pack may already be loading again.
  await page
    .getByRole("button", { name: "Retry" })
    .evaluateAll(([button]) => (button as HTMLElement | undefined)?.click());
  await hand.waitUntilReady("jigsaw_50");
  expect(await hand.playOne()).toBe(true);
});

test("the pictures of the player's level load while another page is open, and are kept", async () => {
  const stored = { current_casual_game_index_local_v4: "60" };
  const page = await new Phone({ stored }).open("/theme");
  await expect.poll(() => page.evaluate(hasPack), { timeout: 60_000 }).toBe(true);
  // Counting starts only after the pack is stored, so a single request from here on means that it
  // was loaded again.
  let packs = 0;
  page.on("request", (request) => {
    if (request.url().includes("block_jigsaw%2F")) packs += 1;
  });
  await page.goto(new URL("/casual-game", page.url()).href);
  await new JigsawHand(page, { width: 390, height: 844 }).waitUntilReady();
  expect(packs).toBe(0);
});

/**
 * Runs in the page, so it can't use anything else from this file. It resolves to true once the
 * store "packs" has at least one entry.
 */
const hasPack = () =>
  new Promise((resolve) => {
    const opening = indexedDB.open("storage");
    opening.onsuccess = () => {
      const packs = opening.result.transaction("packs").objectStore("packs").count();
      packs.onsuccess = () => resolve(packs.result > 0);
    };
  });
