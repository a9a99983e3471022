import { autorun } from "mobx";
import { expect, onTestFinished, test, vi } from "vitest";
import { ManualClock } from "../../../tests/support/manual-clock";
import { hour } from "../../base/clock";
import { ChallengeStore } from "../challenge-store";
import { GameDailyChallengeConfig, getRandomCoinForCandidate } from "./game-daily-challenge-config";

const config = GameDailyChallengeConfig.fallback;

test.each([
  { remaining: 13, days: 2, random: 0.65, items: 1 },
  { remaining: 13, days: 2, random: 0.6501, items: 0 },
  { remaining: 20, days: 0, random: 0.3, items: 2 },
  { remaining: 20, days: 0, random: 0.34, items: 1 },
  { remaining: 20, days: 9, random: 0.51, items: 0 },
  { remaining: 0, days: 0, random: 0, items: 0 },
])(
  "with $remaining items left after $days days, $random gives $items",
  ({ remaining, days, random, items }) => {
    expect(getRandomCoinForCandidate(config, remaining, days, () => random)).toBe(items);
  },
);

function open(
  stored: readonly unknown[] = [],
  clock = new ManualClock(new Date("2024-05-10T23:00").getTime()),
) {
  const saved: unknown[][] = [];
  const logEvent = vi.fn();
  const reportError = vi.fn();
  const store = new ChallengeStore({
    localStorage: {
      read: async () => stored as never,
      write: async (_, value) => void saved.push(JSON.parse(JSON.stringify(value))),
    },
    remoteConfig: { read: ({ fallback }) => fallback },
    analytics: { logEvent },
    clock,
    reportError,
  });
  return { store, saved, logEvent, reportError, clock };
}

test("ten won days in a month earn three of its pictures", async () => {
  const { store, logEvent } = open();
  await store.ready;
  for (let day = 1; day <= 10; day++) store.addDailyChallenge(new Date(2024, 4, day));
  store.addDailyChallenge(new Date(2024, 4, 10));
  expect(logEvent.mock.calls).toEqual([
    ["challenge_reward", { day: 1, phase: 1 }],
    ["challenge_reward", { day: 3, phase: 2 }],
    ["challenge_reward", { day: 10, phase: 3 }],
  ]);
  expect(store.challengeRewardList).toEqual([
    {
      dateTimeOfYearMonth: "2024-05",
      count: 10,
      list: [1, 2, 3].map((place) => `assets/images/challenge/month_5_${place}.webp`),
    },
  ]);
  store.claimChallengeReward();
  expect([store.challengeReward, store.challengeRewardIconIndex]).toEqual([undefined, 2]);
});

test("an unreadable day doesn't affect the others, and is still stored after the next win", async () => {
  const day = { milliseconds: null, date: "2024-05-07", list: ["daily_challenge"] };
  const { store, saved, reportError } = open([day, { date: 5 }]);
  await store.ready;
  expect(reportError).toHaveBeenCalledOnce();
  expect(store.hadFinishDailyChallenge(new Date(2024, 4, 7))).toBe(true);
  store.addDailyChallenge(new Date(2024, 4, 8));
  expect(saved.at(-1)).toEqual([day, { ...day, date: "2024-05-08" }, { date: 5 }]);
});

test("if a new day begins while the app is in the background, home shows it, and as not done yet", async () => {
  const { store, clock } = open();
  await store.ready;
  store.addDailyChallenge(clock.now());
  const seen: boolean[] = [];
  onTestFinished(autorun(() => seen.push(store.isDayDone)));
  clock.wind(2 * hour);
  store.refresh();
  expect(new Date(store.selectedDay).getDate()).toBe(11);
  // Home is notified.
  expect(seen).toEqual([true, false]);
});
