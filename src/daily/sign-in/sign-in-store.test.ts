/*
 * Runs the sign-in store on a clock that is moved by hand and on preferences kept in memory, with
 * spies for coins, analytics and reminders. Each test builds a store from a last claim and a
 * streak, then claims or asks for the dialog at chosen times. Loading has to finish first, because
 * until then the store takes today as claimed and pays 0.
 */
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../../tests/support/manual-clock";
import { MemoryTexts } from "../../../tests/support/memory-texts";
import { preferencesOn } from "../../../tests/support/preferences-on";
import { SignInStore } from "./sign-in-store";

/**
 * Local time in May 2026, as months count from 0. Days below 1 reach back into April: -3 is 27
 * April.
 */
const at = (day: number, hour: number, minute = 0) => new Date(2026, 4, day, hour, minute).getTime();

function start(lastClaim: number, streak: number, now: number) {
  const clock = new ManualClock(now);
  // No list of days is stored, so the store rebuilds it from these two values: a last claim on day
  // 4 with a streak of 2 gives days 4 and 3.
  const texts = new MemoryTexts({ signin_last_time: `${lastClaim}`, signin_continues_days: `${streak}` });
  const services = {
    preferences: preferencesOn(texts, clock),
    coins: { ready: Promise.resolve(), rewarded: vi.fn(async () => {}) },
    analytics: { logEvent: vi.fn() },
    clock,
    remind: vi.fn(),
  };
  return { ...services, texts, store: new SignInStore(services) };
}

test.each([
  { name: "yesterday", last: at(4, 9), streak: 2, withVideo: true, paid: 60, days: 3, next: 40 },
  {
    name: "a minute before midnight",
    last: at(4, 23, 59),
    streak: 4,
    withVideo: false,
    paid: 100,
    days: 5,
    next: 100,
  },
  {
    name: "every day for weeks",
    last: at(4, 9),
    streak: 12,
    withVideo: true,
    paid: 200,
    days: 13,
    next: 100,
  },
  { name: "two days ago", last: at(3, 23, 59), streak: 3, withVideo: false, paid: 10, days: 1, next: 20 },
  { name: "three weeks ahead", last: at(26, 9), streak: 1, withVideo: false, paid: 10, days: 1, next: 20 },
  {
    name: "a damaged number of days",
    last: at(4, 9),
    streak: 1e15,
    withVideo: false,
    paid: 100,
    days: 1001,
    next: 100,
  },
  { name: "today", last: at(5, 0), streak: 3, withVideo: true, paid: 0, days: 3, next: 0 },
])("last claimed $name: $paid coins", async ({ last, streak, withVideo, paid, days, next }) => {
  const { store, coins, remind, texts } = start(last, streak, at(5, 0, 1));
  await store.ready;
  // After a streak of 2, the third day's 30 coins are doubled to 60 by the video. The second call
  // finds the day claimed.
  expect([store.signIn(withVideo), store.signIn(withVideo)]).toEqual([paid, 0]);
  expect(coins.rewarded.mock.calls).toEqual(paid ? [[paid, "sign_in"]] : []);
  expect(remind.mock.calls).toEqual(next ? [[next]] : []);
  // signIn doesn't wait for its writes, so the stored streak has to be polled.
  await vi.waitFor(() => expect(texts.texts.get("signin_continues_days")).toBe(`${days}`));
});

test("with a clock that is wrong for a while, no day pays twice and the streak isn't lost", async () => {
  const { store, clock, coins } = start(at(4, 8), 4, at(5, 9));
  await store.ready;
  // Days 1 to 4 are claimed at the start. Day 8 pays only 10 while day 7 is missing; claiming day
  // 7 later joins both runs, so the streak jumps from 6 to 8.
  const visits = [
    { day: 5, paid: 100, streak: 5 },
    { day: 4, paid: 0, streak: 5 },
    { day: -3, paid: 10, streak: 1 },
    { day: 8, paid: 10, streak: 1 },
    { day: 5, paid: 0, streak: 5 },
    { day: 6, paid: 100, streak: 6 },
    { day: 7, paid: 100, streak: 8 },
    { day: 8, paid: 0, streak: 8 },
  ];
  const seen = visits.map(({ day }) => {
    clock.wind(at(day, 9) - clock.now());
    return { day, paid: store.signIn(false), streak: store.continuesSignInDays };
  });
  expect(seen).toEqual(visits);
  expect(coins.rewarded).toHaveBeenCalledTimes(5);
});

test("a video that ends after midnight earns the reward of the day before, and the streak continues", async () => {
  const { store, clock } = start(at(4, 8), 3, at(5, 23, 59));
  await store.ready;
  const askedAt = clock.now();
  clock.wind(2 * 60_000);
  // Days 2 to 4 are claimed, so day 5 pays 40 twice over, although the clock already shows day 6.
  expect([store.signIn(true, askedAt), store.signIn(true, askedAt)]).toEqual([80, 0]);
  expect([store.todaySignIn, store.signIn(false), store.continuesSignInDays]).toEqual([false, 100, 5]);
});

test("the dialog opens by itself once a day, while there is something to claim", async () => {
  const { store, clock } = start(0, 0, at(5, 9));
  expect([await store.isAutoShowSignDialog(), await store.isAutoShowSignDialog()]).toEqual([true, false]);
  clock.wind(at(6, 0) - clock.now());
  store.markShown();
  expect(await store.isAutoShowSignDialog()).toBe(false);
  clock.wind(24 * 60 * 60_000);
  // The dialog hasn't been shown on this day, so only the claim can keep it closed.
  store.signIn(false);
  expect(await store.isAutoShowSignDialog()).toBe(false);
});
