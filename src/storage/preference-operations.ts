import { DateTimeUtils, DateUtil } from "../base/calendar";
import type { Clock } from "../base/clock";
import { preferenceKeys } from "./preference-keys";
import type { SharedPreferenceHelper } from "./shared-preference-helper";

export const setFirstInstallTime = (preferences: SharedPreferenceHelper, clock: Clock): Promise<number> =>
  preferences.update(preferenceKeys.firstInstallTime, (time) => time || clock.now());

/** Notes that the app was opened today, by the number of calendar days since it was installed. */
export async function updateActiveDays(preferences: SharedPreferenceHelper, clock: Clock): Promise<void> {
  const installedAt = await preferences.read(preferenceKeys.firstInstallTime);
  const day = String(DateUtil.dayNumber(clock.now()) - DateUtil.dayNumber(installedAt));
  await preferences.update(preferenceKeys.activeDaysAccumulate, (days = []) =>
    days.includes(day) ? days : [...days, day],
  );
}

/** The number of the endless game that is being played, from 1. */
export const gameLevelEndless = async (preferences: SharedPreferenceHelper): Promise<number> =>
  (await preferences.read(preferenceKeys.gameOverCountEndless)) + 1;

export const gameLevelDaily = async (preferences: SharedPreferenceHelper): Promise<number> =>
  (await preferences.read(preferenceKeys.gameOverCountDaily)) + 1;

/** Above 0 once the player has finished a game or advanced in one, whatever its mode. */
export async function gameOverCountTotal(preferences: SharedPreferenceHelper): Promise<number> {
  const counts = await Promise.all(
    [
      preferenceKeys.gameOverCountDaily,
      preferenceKeys.gameOverCountEndless,
      preferenceKeys.activityGameCount,
      preferenceKeys.casualGameMaxIndex("local_v3"),
      preferenceKeys.casualGameMaxIndex("local_v4"),
    ].map((key) => preferences.read(key)),
  );
  return counts.reduce((total, count) => total + count, 0);
}
