import { expect, test, vi } from "vitest";
import { getActivityCurve } from "./activity-diff-curve";
import { DifficultyStore } from "./difficulty-store";

test("the tuning follows the remote configuration, and an invalid value changes nothing", () => {
  const effects = new Map<string, (value: never) => void>();
  const observe = (key: string, effect: (value: never) => void) => {
    effects.set(key, effect);
    return () => {};
  };
  const logEventEx = vi.fn();
  const store = new DifficultyStore({ observeString: observe, observeInt: observe }, { logEventEx });
  const send = (key: string, value: string | number) => effects.get(key)?.(value as never);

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

  const activityCurves = () =>
    [0, 21, 22, 40].map((cells) => getActivityCurve(store.activityDiffCurve, cells)?.name);
  expect(activityCurves()).toEqual([0, 0, 1, 1].map((i) => ["activity_default", "activity_default_1"][i]));
  send(
    "diff_curve_activity",
    '{"curves":{"30":{"name":"A","configs":{"0":"mine"}},"10":{"name":"B","configs":{"0":"mine"}}}}',
  );
  expect(activityCurves()).toEqual([undefined, "B", "B", "B"]);

  for (const [value, limit] of [
    [0, 1],
    [3, 3],
  ] as const) {
    send("game_max_big_candidate", value);
    expect(store.maxBigCandidate).toBe(limit);
  }
});
