import { expect, test, vi } from "vitest";
import { SettingStore } from "./setting-store";

function setUp(preferences: Record<string, boolean> = {}) {
  const effects = new Map<string, (value: never) => void>();
  const observe = (key: string, effect: (value: never) => void) => {
    effects.set(key, effect);
    return () => {};
  };
  const write = vi.fn(async () => true);
  const logEventEx = vi.fn();
  const store = new SettingStore(
    { read: async ({ name, absent }) => (preferences[name] ?? absent) as never, write },
    { observeString: observe, observeInt: observe },
    { logEventEx },
  );
  const send = (key: string, value: string | number) => effects.get(key)?.(value as never);
  return { store, write, logEventEx, send };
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

test("the tuning follows remote configuration, and keeps what is in force when a value is faulty", () => {
  const { store, logEventEx, send } = setUp();
  send("diff_level_config", '{"mine":{"1":4}}');
  send("diff_curve_config_round", '{"name":"trial","configs":{"1":"mine"}}');
  const curve = store.candidateDifficultyScoreConfigs;
  expect(curve.config[0][1].candidateConf.get("1")).toBe(4);
  expect(logEventEx).toHaveBeenCalledWith("ab_active_difficult", { itemName: "trial" });

  expect(() => send("diff_curve_config_round", '{"name":"empty","configs":{}}')).toThrow();
  send("diff_curve_config_round", "");
  expect(store.candidateDifficultyScoreConfigs).toBe(curve);

  send("daily_diff_curve_config", '{"name":"daily_default","configs":{"0":"diff-1"}}');
  expect(store.candidateDifficultyDailyScoreConfigs.config[0][1].name).toBe("diff-1");
  expect(logEventEx).toHaveBeenCalledTimes(1);

  for (const [value, limit] of [
    [0, 1],
    [3, 3],
  ] as const) {
    send("game_max_big_candidate", value);
    expect(store.maxBigCandidate).toBe(limit);
  }
});
