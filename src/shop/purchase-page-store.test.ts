/*
 * Runs `PurchasePageStore` against a hand-wound clock and in-memory storage, to check when gifts
 * come back and what survives a restart. `playerAt` builds the surroundings and returns `open`,
 * which creates a store on them; `watchFor` then claims video gifts by number. The tests compare
 * the purse, which the fake coin and prop services fill, with the counts that the store reports.
 */
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { preferencesOn } from "../../tests/support/preferences-on";
import { hour, minute } from "../base/clock";
import { freeCoins, videoGifts } from "./free-gifts";
import { PurchasePageStore } from "./purchase-page-store";

/**
 * Local time, with month 4 being May. Noon leaves twelve hours until midnight, which the longer
 * pauses below rely on.
 */
const noon = new Date(2026, 4, 9, 12).getTime();

/** A player whose stored data survives restarts of the game. */
function playerAt(time: number, { coolDown = true, hasVideos = true } = {}) {
  const clock = new ManualClock(time);
  const texts = new MemoryTexts();
  const purse = { coins: 0, rotates: 0 };
  // Each call makes a new store on the same `texts` and `purse`, which amounts to a restart of the
  // game. Passing another clock changes the time at which it reopens.
  const open = async (now = clock) => {
    const store = new PurchasePageStore({
      preferences: preferencesOn(texts, now),
      remoteConfig: { read: () => ({ enable: coolDown }) as never },
      analytics: { logEventEx: vi.fn() },
      coins: {
        ready: Promise.resolve(),
        rewarded: async (amount) => {
          purse.coins += amount;
        },
      },
      props: {
        ready: Promise.resolve(),
        // Only rotations are tallied, as no gift contains another prop.
        rewarded: async (_, { rotate = 0 }) => {
          purse.rotates += rotate;
        },
      },
      app: { state: "resumed" },
      clock: now,
      hasVideos,
    });
    await store.ready;
    return store;
  };
  return { clock, purse, open };
}

async function watchFor(store: PurchasePageStore, ...numbers: number[]) {
  // Numbers start at 1, hence the subtraction. Claims are awaited one by one, so they are counted
  // in the given order.
  for (const number of numbers) await store.claimForVideo(videoGifts[number - 1] as (typeof videoGifts)[0]);
}

test("the day's gifts are a free one, four for videos, and the free one again after an hour", async () => {
  const { clock, purse, open } = playerAt(noon);
  const store = await open();
  expect(store.leftEarnFreeCount).toBe(5);
  expect(await store.claimFree()).toBe(true);
  expect(await store.claimFree()).toBe(false);
  await watchFor(store, 1, 2);
  // 10 free coins plus 30 and 50 make 90. Two of the four videos are left, and the free gift is
  // used up.
  expect([purse.coins, store.leftEarnFreeCount]).toEqual([90, 2]);
  await watchFor(store, 3, 4);
  expect([purse, store.leftEarnFreeCount]).toEqual([{ coins: 290, rotates: 10 }, 0]);
  // One millisecond short of the cool-down, so the next two checks pin down the exact moment at
  // which the gift returns.
  clock.wind(hour - 1);
  expect(store.isFreeGiftDue).toBe(false);
  clock.wind(1);
  expect([store.isFreeGiftDue, store.leftEarnFreeCount]).toEqual([true, 1]);
});

test.each([
  { when: "20 minutes later", pause: 20 * minute, freeIn: 40 * minute, videos: 2 },
  { when: "after the cool-down", pause: 61 * minute, freeIn: undefined, videos: 2 },
  { when: "on the next day", pause: 12 * hour, freeIn: undefined, videos: 0 },
  { when: "with the clock set back by two hours", pause: -2 * hour, freeIn: hour, videos: 2 },
])("a game that is reopened $when remembers what was claimed", async ({ pause, freeIn, videos }) => {
  const { open } = playerAt(noon);
  const before = await open();
  await before.claimFree();
  await watchFor(before, 1, 2);
  // A clock of its own leaves the first store's pending timer behind on the old one, so only the
  // reopened store reacts to the new time.
  const later = await open(new ManualClock(noon + pause));
  // An undefined `freeIn` passes through `&&` and expects no countdown at all. With the clock set
  // back, the claim time is lowered to the present, so the wait is one full hour and not three.
  expect(later.freeGiftAt).toBe(freeIn && noon + pause + freeIn);
  expect(later.watchAdEarnCoinProgress).toBe(videos);
});

test("at midnight the gifts are back on a page that stays open, even during a video", async () => {
  const { clock, purse, open } = playerAt(noon + 11.9 * hour);
  const store = await open();
  await store.claimFree();
  await watchFor(store, 1, 2, 3);
  // Goes from 23:54 to 00:06, which is past midnight but well within the cool-down of an hour.
  clock.wind(0.2 * hour);
  expect(store.leftEarnFreeCount).toBe(5);
  await watchFor(store, 4);
  // The fourth gift still pays its 200 coins, for 290 in all, but counts as the first video of the
  // new day.
  expect([purse.coins, store.watchAdEarnCoinProgress]).toEqual([290, 1]);
});

test("without a cool-down the free gift is back on the next day, and without videos it is the only one", async () => {
  const { clock, open } = playerAt(noon, { coolDown: false, hasVideos: false });
  const store = await open();
  expect(store.leftEarnFreeCount).toBe(1);
  await store.claimFree();
  clock.wind(2 * hour);
  expect([store.leftEarnFreeCount, store.freeGiftAt]).toEqual([0, undefined]);
  // Together with the two hours above, this reaches midnight exactly.
  clock.wind(10 * hour);
  expect(store.leftEarnFreeCount).toBe(1);
});

test("claiming the free gift for videos meanwhile doesn't use up the day's other gifts", async () => {
  const { purse, open } = playerAt(noon, { coolDown: false });
  const store = await open();
  await store.claimFree();
  for (let video = 0; video < 2; video++) await store.claimForVideo(freeCoins);
  // Three payments of 10 coins make 30. The video count stays at 0, so all four video gifts
  // remain.
  expect([purse.coins, store.watchAdEarnCoinProgress, store.leftEarnFreeCount]).toEqual([30, 0, 4]);
});
