import { object, string } from "valibot";
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { preferencesOn, storedTextsOn } from "../../tests/support/preferences-on";
import { finishedGames, preferenceKeys } from "./preference-keys";
import { SharedPreferenceHelper } from "./shared-preference-helper";
import { storedKey } from "./stored-key";

const now = Date.UTC(2026, 4, 20, 12);

function start(stored: Record<string, string> = {}) {
  const platform = new MemoryTexts({ firstInstallTime: "1", ...stored });
  const protectedTexts = new MemoryTexts();
  const reportError = vi.fn();
  const create = () =>
    SharedPreferenceHelper.create(
      storedTextsOn(platform, reportError),
      storedTextsOn(protectedTexts, reportError),
      new ManualClock(now),
      reportError,
    );
  return { preferences: create(), restart: create, platform, protectedTexts, reportError };
}

test("texts are stored as they are and everything else as JSON, and are there at the next start", async () => {
  const { preferences, restart, platform } = start();
  await Promise.all([
    preferences.write(preferenceKeys.currentTheme, "true"),
    preferences.write(preferenceKeys.soundEffects, false),
    preferences.write(preferenceKeys.adTotalRevenue001, 0.25),
    preferences.write(preferenceKeys.wipeEventMle(3), 7),
    preferences.write(preferenceKeys.unLockThemes, ["a", "b,c"]),
    preferences.write(preferenceKeys.currentLanguage, "gone"),
    preferences.remove(preferenceKeys.currentLanguage),
  ]);
  expect(Object.fromEntries(platform.texts)).toEqual({
    firstInstallTime: "1",
    current_theme: "true",
    sound_effects: "false",
    ad_total_revenue: "0.25",
    wipe_event_mle_3: "7",
    current_unlock_themes: '["a","b,c"]',
  });

  const next = restart();
  expect(await next.read(preferenceKeys.currentTheme)).toBe("true");
  expect(await next.read(preferenceKeys.soundEffects)).toBe(false);
  expect(await next.read(preferenceKeys.wipeEventMle(3))).toBe(7);
  expect(await next.read(preferenceKeys.wipeEventMle(4))).toBe(0);
  expect(await next.read(preferenceKeys.unLockThemes)).toEqual(["a", "b,c"]);
});

test("calls made while the values are loading take effect in order, on the loaded values", async () => {
  const { preferences, platform } = start({ game_over_count: "5" });
  const results = await Promise.all([
    preferences.update(finishedGames.endless, (count) => count + 1),
    preferences.update(finishedGames.endless, (count) => count + 1),
    preferences.read(finishedGames.endless),
  ]);
  expect(results).toEqual([6, 7, 7]);
  expect(platform.texts.get("game_over_count")).toBe("7");
});

test("unreadable old values count as absent, and are reported", async () => {
  const game = storedKey("current_game_v1", object({ id: string() }));
  const { preferences, reportError } = start({
    sound_effects: "yes",
    game_over_count: '"5"',
    earn_free_coins_btn_time: "",
    activity_awards: "[1]",
    current_game_v1: '{"id":',
  });
  expect(await preferences.read(preferenceKeys.soundEffects)).toBeUndefined();
  expect(await preferences.update(finishedGames.endless, (count) => count + 1)).toBe(1);
  expect(await preferences.read(preferenceKeys.earnFreeCoinsBtnTime)).toBe(-1);
  expect(await preferences.read(preferenceKeys.activityAwards)).toEqual([]);
  expect(await preferences.read(game)).toBeUndefined();
  expect(reportError).toHaveBeenCalledTimes(5);
});

test("a store that can't be read is not overwritten: the run keeps its values in memory", async () => {
  const platform = new MemoryTexts({ game_over_count: "5" });
  platform.load = () => Promise.reject(new Error("no access"));
  const reportError = vi.fn();
  const preferences = preferencesOn(platform, new ManualClock(now), reportError);
  expect(await preferences.write(finishedGames.endless, 1)).toBe(false);
  expect(await preferences.read(finishedGames.endless)).toBe(1);
  expect(Object.fromEntries(platform.texts)).toEqual({ game_over_count: "5" });
  expect(reportError).toHaveBeenCalledOnce();
});

test("a write that fails is reported, stays in memory, and is repeated with the next one", async () => {
  const { preferences, platform, reportError } = start();
  await preferences.read(preferenceKeys.ltDays);
  const store = vi.spyOn(platform, "store").mockRejectedValue(new Error("full"));
  expect(await preferences.write(preferenceKeys.ltDays, 3)).toBe(false);
  expect(await preferences.read(preferenceKeys.ltDays)).toBe(3);
  expect(reportError).toHaveBeenCalledOnce();

  store.mockRestore();
  expect(await preferences.write(preferenceKeys.soundEffects, false)).toBe(true);
  expect(platform.texts.get("lt_days")).toBe("3");
});

test("the account's secrets are only in the protected storage", async () => {
  const { preferences, restart, platform, protectedTexts } = start();
  await preferences.write(preferenceKeys.deviceId, "secret");
  expect(platform.texts.has("device_id")).toBe(false);
  expect(protectedTexts.texts.get("device_id")).toBe("secret");
  expect(await restart().read(preferenceKeys.deviceId)).toBe("secret");
});
