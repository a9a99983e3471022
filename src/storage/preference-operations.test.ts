import { expect, test } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { preferencesOn } from "../../tests/support/preferences-on";
import { minute } from "../base/clock";
import { finishedGames, preferenceKeys } from "./preference-keys";
import {
  gameBestShowedHistory,
  gameLevel,
  gameOverCountTotal,
  rankingShowUserInfo,
  setGameBestScoreShowedHistory,
  updateActiveDays,
} from "./preference-operations";

const lateEvening = new Date(2026, 4, 20, 23, 55).getTime();

function start(platform = new MemoryTexts(), clock = new ManualClock(lateEvening)) {
  return { clock, preferences: preferencesOn(platform, clock) };
}

test("each calendar day on which the app is opened counts once", async () => {
  const platform = new MemoryTexts();
  const { preferences, clock } = start(platform);
  expect(await preferences.read(preferenceKeys.firstInstallTime)).toBe(lateEvening);

  await updateActiveDays(preferences, clock);
  await updateActiveDays(preferences, clock);
  expect(await preferences.read(preferenceKeys.activeDaysAccumulate)).toEqual(["0"]);

  clock.wind(10 * minute);
  await updateActiveDays(preferences, clock);
  clock.wind(5 * 24 * 60 * minute);
  const { preferences: later } = start(platform, clock);
  await updateActiveDays(later, clock);
  expect(await later.read(preferenceKeys.activeDaysAccumulate)).toEqual(["0", "1", "6"]);
  expect(await later.read(preferenceKeys.firstInstallTime)).toBe(lateEvening);
});

test("games of every mode add up", async () => {
  const { preferences } = start();
  expect(await gameLevel(preferences, "endless")).toBe(1);
  expect(await gameOverCountTotal(preferences)).toBe(0);
  await preferences.write(finishedGames.endless, 2);
  await preferences.write(finishedGames.local_v4, 3);
  expect(await gameLevel(preferences, "endless")).toBe(3);
  expect(await gameOverCountTotal(preferences)).toBe(5);
});

test("the best scores that were celebrated are stored by name, and unknown names dropped", async () => {
  const { preferences } = start(
    new MemoryTexts({ game_best_score_showed_history: "weekly,everything,total" }),
  );
  expect(await gameBestShowedHistory(preferences)).toEqual(new Set(["weekly", "total"]));
  await setGameBestScoreShowedHistory(preferences, new Set());
  expect(await gameBestShowedHistory(preferences)).toEqual(new Set());
});

test("the ranking introduces the profile only on the day of installation", async () => {
  const { preferences, clock } = start();
  expect(await rankingShowUserInfo(preferences, clock)).toBe(false);
  clock.wind(10 * minute);
  expect(await rankingShowUserInfo(preferences, clock)).toBe(true);
});
