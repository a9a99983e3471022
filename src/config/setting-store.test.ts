import { expect, test, vi } from "vitest";
import { SettingStore } from "./setting-store";

function setUp(preferences: Record<string, boolean> = {}) {
  const write = vi.fn(async () => true);
  const store = new SettingStore({
    read: async ({ name, absent }) => (preferences[name] ?? absent) as never,
    write,
  });
  return { store, write };
}

test("sound and vibration are on unless the player switched them off", async () => {
  const { store, write } = setUp({ sound_effects: false, debug_info_visible: true });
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
