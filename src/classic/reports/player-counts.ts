import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import type { StoredKey } from "../../storage/stored-key";

export type CountPreferences = Pick<SharedPreferenceHelper, "update">;

/** Counts on over all games until the limit is reached. Answers the new count, or nothing once it stands still. */
export async function countOn(
  preferences: CountPreferences,
  key: StoredKey<number, number>,
  limit: number,
  by = 1,
): Promise<number | undefined> {
  let counted: number | undefined;
  await preferences.update(key, (count) => {
    if (count >= limit) return count;
    counted = count + by;
    return counted;
  });
  return counted;
}

/** True the first time that it is asked, and never again. */
export async function isFirstTime(
  preferences: CountPreferences,
  key: StoredKey<boolean, boolean>,
): Promise<boolean> {
  let isFirst = false;
  await preferences.update(key, (value) => {
    isFirst = value;
    return false;
  });
  return isFirst;
}
