/*
 * Runs a real RankingStore over texts kept in memory, with a fixed clock and a seeded random
 * source. A second store over the same texts plays the part of a restart. The shared clock matters
 * because the store checks its best scores against the current time.
 */
import { expect, test } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { preferencesOn } from "../../tests/support/preferences-on";
import { seededRandom } from "../base/random";
import { claimCups } from "./claim-cups";
import { RankingStore } from "./ranking-store";

const clock = new ManualClock(new Date("2026-05-13T20:00").getTime());

async function start(texts: MemoryTexts) {
  // The seed is used only if no record is stored and the store has to make up a user name.
  const ranking = new RankingStore(preferencesOn(texts, clock), clock, seededRandom(1));
  // Until this resolves the user is undefined, and the store ignores every update.
  await ranking.ready;
  return ranking;
}

test("each game's score, cups and skins are added once, and are there after a restart", async () => {
  const texts = new MemoryTexts();
  const events: string[] = [];
  const unlockedUpTo: number[] = [];
  const ranking = await start(texts);
  const services = {
    ranking,
    themes: {
      addUnLockThemeByLevel: async (level: number) => {
        unlockedUpTo.push(level);
        return [];
      },
    },
    analytics: {
      logEvent: (name: string, parameters?: object) => events.push(`${name} ${JSON.stringify(parameters)}`),
    },
  };
  await claimCups(services, 12_000, "1-90");
  // The same claim again must change nothing, so both lists below hold a single entry.
  await claimCups(services, 12_000, "1-90");
  expect(unlockedUpTo).toEqual([1]);
  expect(events).toEqual(['level_up {"level":1,"character":"Lv 1"}']);

  const again = await start(texts);
  expect(again.user).toEqual(ranking.user);
  expect(again.user?.userName).toMatch(/^player_\w{6}$/);
  expect(again.levelInfo.cups).toBe(23);
  expect(again.endlessHistory.week.score).toBe(12_000);
});

test("a stored record is read as it was written, whatever fields are missing", async () => {
  // The score dates from 2025 and the clock stands in 2026, yet it has to remain the highest.
  const stored = { user_name: "Ada", history: { highest: { startTime: "2025-01-01", score: 700 } } };
  const ranking = await start(new MemoryTexts({ local_firestore_user_v1: JSON.stringify(stored) }));
  expect(ranking.user?.userName).toBe("Ada");
  expect(ranking.endlessHistory.highest.score).toBe(700);
  expect(ranking.levelInfo.name).toBe("Lv 0");
});
