import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import type { StoredKey } from "../../storage/stored-key";

export type CountPreferences = Pick<SharedPreferenceHelper, "update">;

/** Raises a stored count until it reaches the limit. Returns the new count, or `undefined` if it was already there. */
export async function countUpTo(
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

/** Returns true on the first call for a key, and never again. */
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
