import { version } from "../../package.json";
import { DateTimeUtils } from "../base/calendar";
import type { Clock } from "../base/clock";
import { DevicesUtils } from "../device/devices-utils";
import { NetworkUtils } from "../device/network-utils";
import { preferenceKeys } from "../storage/preference-keys";
import { getLatestLtDate } from "../storage/preference-operations";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";

const lifetimes = [0, 1, 2, 3, 4, 5, 6, 14, 30, 60, 90, 120, 180];

/** The keywords that ads are chosen by. None of them identifies the player. */
export async function adsKeywords(preferences: SharedPreferenceHelper, clock: Clock): Promise<string[]> {
  return [
    `app_version:${version}`,
    `lt:${await getKeywordLt(preferences, clock)}`,
    `os_version:${await DevicesUtils.getOSVersion()}`,
    `connection:${await NetworkUtils.getConnectionType()}`,
  ];
}

/** The number of days on which the game was played after the first one, rounded up to the next of a few values. */
export async function getKeywordLt(preferences: SharedPreferenceHelper, clock: Clock): Promise<number> {
  const today = DateTimeUtils.yyyyMMddUtcNum(clock.now());
  const latest = await getLatestLtDate(preferences, clock);
  void preferences.write(preferenceKeys.latestLtDate, today);
  const days = await preferences.update(preferenceKeys.ltDays, (days) => (today > latest ? days + 1 : days));
  return lifetimes.find((lifetime) => lifetime >= days) ?? 180;
}
