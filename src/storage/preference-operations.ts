import { DateTimeUtils, DateUtil } from "../base/calendar";
import type { Clock } from "../base/clock";
import { finishedGames, preferenceKeys } from "./preference-keys";
import type { SharedPreferenceHelper } from "./shared-preference-helper";

/** Records that the app was opened today, as the number of calendar days since its installation. */
export async function updateActiveDays(preferences: SharedPreferenceHelper, clock: Clock): Promise<void> {
  const installedAt = await preferences.read(preferenceKeys.firstInstallTime);
  const day = String(DateUtil.dayNumber(clock.now()) - DateUtil.dayNumber(installedAt));
  await preferences.update(preferenceKeys.activeDaysAccumulate, (days = []) =>
    days.includes(day) ? days : [...days, day],
  );
}

/** The number of the game that is being played, from 1. */
export const gameLevel = async (
  preferences: SharedPreferenceHelper,
  mode: keyof typeof finishedGames,
): Promise<number> => (await preferences.read(finishedGames[mode])) + 1;

/** Above 0 once the player has finished a game or a level in any mode. */
export async function gameOverCountTotal(preferences: SharedPreferenceHelper): Promise<number> {
  const counts = await Promise.all(Object.values(finishedGames).map((key) => preferences.read(key)));
  return counts.reduce((total, count) => total + count, 0);
}

const bestScoreTypes = ["total", "weekly", "monthly"] as const;

export type BestScoreType = (typeof bestScoreTypes)[number];

/** The kinds of best score whose celebration the player has seen. */
export async function gameBestShowedHistory(
  preferences: SharedPreferenceHelper,
): Promise<Set<BestScoreType>> {
  const names = (await preferences.read(preferenceKeys.gameBestShowedHistory)).split(",");
  return new Set(bestScoreTypes.filter((type) => names.includes(type)));
}

export const setGameBestScoreShowedHistory = (
  preferences: SharedPreferenceHelper,
  types: ReadonlySet<BestScoreType>,
): Promise<boolean> => preferences.write(preferenceKeys.gameBestShowedHistory, [...types].join(","));

/** Whether the player knows their ranking profile. Those who installed the game before today do. */
export async function rankingShowUserInfo(
  preferences: SharedPreferenceHelper,
  clock: Clock,
): Promise<boolean> {
  const installedAt = await preferences.read(preferenceKeys.firstInstallTime);
  const isShown = await preferences.read(preferenceKeys.rankingShowUserInfo);
  return isShown ?? !DateUtil.isToday(installedAt, clock.now());
}

/** The stored date; if there is none yet, stores today's in UTC. */
export const getLatestLtDate = (preferences: SharedPreferenceHelper, clock: Clock): Promise<number> =>
  preferences.update(
    preferenceKeys.latestLtDate,
    (date) => date ?? DateTimeUtils.yyyyMMddUtcNum(clock.now()),
  );
