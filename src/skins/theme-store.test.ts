/*
 * Runs the skin store on in-memory texts, a manual clock and a mocked analytics object. One helper
 * seeds the texts and awaits the start, so assertions see the state after loading, and the
 * returned texts show what was persisted.
 */
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { MemoryTexts } from "../../tests/support/memory-texts";
import { preferencesOn } from "../../tests/support/preferences-on";
import { ThemeStore } from "./theme-store";

const today = Date.UTC(2026, 4, 20, 12);
/**
 * Exactly 24 hours before the test's noon, as text because the seeded preferences are strings.
 */
const installedYesterday = { firstInstallTime: String(today - 86_400_000) };

async function started(stored: Record<string, string> = {}, deviceLocale = "de-DE") {
  const platform = new MemoryTexts(stored);
  const clock = new ManualClock(today);
  const analytics = { logEventEx: vi.fn() };
  const store = new ThemeStore(preferencesOn(platform, clock), analytics, clock, deviceLocale);
  await store.init();
  return { store, texts: platform.texts, analytics };
}

// The columns after the locale are the kept name, the name of the skin shown, and the unlocked
// names. The kept and shown names differ just for "neon", which isn't in the map. Without stored
// unlocks the list holds the default skin, even if the player chose another.
test.each([
  ["a new player", {}, "de-DE", "colorful", "colorful", ["colorful"]],
  ["a new player in Japan", {}, "ja-JP", "purple_gold_gem", "purple_gold_gem", ["purple_gold_gem"]],
  ["a player from yesterday in Japan", installedYesterday, "en-JP", "colorful", "colorful", ["colorful"]],
  ["a skin of the player's own", { current_theme: "wood" }, "ja-JP", "wood", "wood", ["purple_gold_gem"]],
  ["a skin that no longer exists", { current_theme: "neon" }, "de-DE", "neon", "colorful", ["colorful"]],
  [
    "unlocked skins, one of which no longer exists",
    { current_unlock_themes: '["dark","neon","wood","dark"]' },
    "de-DE",
    "colorful",
    "colorful",
    ["dark", "wood"],
  ],
])("starts with %s", async (_, stored, locale, name, shown, unlocked) => {
  const { store } = await started(stored, locale);
  expect([store.currentThemeName, store.gameTheme.name]).toEqual([name, shown]);
  expect(store.unLockThemeList).toEqual(unlocked);
});

test("the skin of the first day in Japan stays", async () => {
  // The first start has no install time and stores purple_gold_gem. The second gets those texts
  // with yesterday's install time spread last, so its default is colorful and only the stored name
  // can give the expected skin.
  const { texts } = await started({}, "ja");
  const { store } = await started({ ...Object.fromEntries(texts), ...installedYesterday }, "ja");
  expect(store.gameTheme.name).toBe("purple_gold_gem");
});

test("a chosen skin is stored and reported, an unknown one changes nothing", async () => {
  const { store, texts, analytics } = await started();
  await store.changeTheme("dark");
  await store.changeTheme("neon");
  expect([store.currentThemeName, store.gameTheme.name, texts.get("current_theme")]).toEqual(
    Array(3).fill("dark"),
  );
  // A single report, because "neon" returns before anything is logged.
  expect(analytics.logEventEx.mock.calls).toEqual([["theme_apply", { itemName: "dark" }]]);
});

test("a level unlocks every skin up to it, once", async () => {
  const { store, texts } = await started();
  const names = async (level: number) =>
    (await store.addUnLockThemeByLevel(level)).map((theme) => theme.name);
  const reached = await names(4);
  // Level 4 passes the thresholds 0, 1, 3 and 4, while dark needs 5. The repeated call finds these
  // names in the list already and returns nothing.
  expect(reached).toEqual(expect.arrayContaining(["normal", "wood", "purple_gold_gem", "gemstone"]));
  expect(reached).not.toContain("dark");
  expect(await names(4)).toEqual([]);
  expect(texts.get("current_unlock_themes")).toBe(JSON.stringify(store.unLockThemeList));
});
