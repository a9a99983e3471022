import { expect, test, vi } from "vitest";
import { ManualClock } from "../../../tests/support/manual-clock";
import { MemoryTexts } from "../../../tests/support/memory-texts";
import { preferencesOn } from "../../../tests/support/preferences-on";
import { SignInStore } from "./sign-in-store";

const at = (day: number, hour: number, minute = 0) => new Date(2026, 4, day, hour, minute).getTime();

function start(lastClaim: number, streak: number, now: number) {
  const clock = new ManualClock(now);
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
  {
    name: "tomorrow, by a clock that was wrong",
    last: at(6, 9),
    streak: 3,
    withVideo: false,
    paid: 10,
    days: 1,
    next: 20,
  },
  { name: "today", last: at(5, 0), streak: 3, withVideo: true, paid: 0, days: 3, next: 0 },
])("last claimed $name: $paid coins", async ({ last, streak, withVideo, paid, days, next }) => {
  const { store, coins, remind, texts } = start(last, streak, at(5, 0, 1));
  await store.ready;
  expect([store.signIn(withVideo), store.signIn(withVideo)]).toEqual([paid, 0]);
  expect(coins.rewarded.mock.calls).toEqual(paid ? [[paid, "sign_in"]] : []);
  expect(remind.mock.calls).toEqual(next ? [[next]] : []);
  await vi.waitFor(() => expect(texts.texts.get("signin_continues_days")).toBe(`${days}`));
});

test("a clock that was wrong for a while costs nobody their streak", async () => {
  const { store, clock } = start(at(5, 8), 4, at(5, 9));
  await store.ready;
  const seen = [0, -24, 24].map((hours) => {
    clock.wind(hours * 60 * 60_000);
    store.refresh();
    return store.continuesSignInDays;
  });
  expect(seen).toEqual([4, 0, 4]);
});

test("the dialog opens by itself once a day, while there is something to claim", async () => {
  const { store, clock } = start(0, 0, at(5, 9));
  expect([await store.isAutoShowSignDialog(), await store.isAutoShowSignDialog()]).toEqual([true, false]);
  clock.wind(at(6, 0) - clock.now());
  store.markShown();
  expect(await store.isAutoShowSignDialog()).toBe(false);
  clock.wind(24 * 60 * 60_000);
  store.signIn(false);
  expect(await store.isAutoShowSignDialog()).toBe(false);
});
