/*
 * Checks what a settings store makes of the stored preferences and what it writes back. Each test
 * builds a store on a plain object instead of real storage. The store loads by itself after
 * construction and all its flags start as false, so a test first waits for a flag that loading
 * turns on.
 */
import { expect, test, vi } from "vitest";
import { SettingStore } from "./setting-store";

function setUp(preferences: Record<string, boolean> = {}, hasDebugTools = true) {
  const write = vi.fn(async () => true);
  const read = async ({ name, absent }: { name: string; absent: unknown }) =>
    (preferences[name] ?? absent) as never;
  const store = new SettingStore({ read, write }, hasDebugTools);
  return { store, write };
}

test("sound and vibration are on unless the player has switched them off", async () => {
  const { store, write } = setUp({ sound_effects: false, debug_info_visible: true });
  // All loaded flags are set in one action, so the others are final as soon as this one is true.
  await vi.waitFor(() => expect(store.isEnabledVibrationEffects).toBe(true));
  expect([store.isEnabledSoundEffects, store.isDebug, store.debugDifficultyVisible]).toEqual([
    false,
    false,
    true,
  ]);

  store.switchVibrationEffects(false);
  expect(store.isEnabledVibrationEffects).toBe(false);
  expect(write).toHaveBeenCalledWith(expect.objectContaining({ name: "vibration_effects" }), false);
});

test("testers' settings only apply if the build has their tools", async () => {
  const stored = { debug_enable: true, debug_info_visible: true };
  for (const hasDebugTools of [true, false]) {
    const { store } = setUp(stored, hasDebugTools);
    // Sound is on by default in either build, so it shows that loading is done even where both
    // debug flags stay false.
    await vi.waitFor(() => expect(store.isEnabledSoundEffects).toBe(true));
    expect([store.isDebug, store.debugDifficultyVisible]).toEqual([hasDebugTools, hasDebugTools]);
  }
});
