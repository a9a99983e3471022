import { runInAction } from "mobx";
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { preferencesOn } from "../../tests/support/preferences-on";
import { Injector } from "../base/injector";
import { TimerUtil } from "../base/timer-util";
import { AppLifecycle } from "../device/app-lifecycle";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { followLifecycle, keepOffline } from "./background-work";

test("timers wait while the page opens in the background", () => {
  const page = Object.assign(new EventTarget(), { visibilityState: "hidden", defaultView: null });
  const app = Injector.singleton(AppLifecycle, new AppLifecycle(page as unknown as Document));
  const clock = new ManualClock();
  const timers = Injector.singleton(TimerUtil, new TimerUtil(clock, vi.fn()));
  Injector.singleton(SharedPreferenceHelper, preferencesOn());
  const callback = vi.fn();
  timers.delayed(1000, callback);

  followLifecycle({});
  clock.wind(2000);
  expect(callback).not.toHaveBeenCalled();
  runInAction(() => {
    app.state = "resumed";
  });
  clock.wind(0);
  expect(callback).toHaveBeenCalledOnce();
});

test("with data saving on, the game is stored for offline play only at the second visit", async () => {
  const register = vi.fn();
  const page = Object.assign(new EventTarget(), { visibilityState: "visible", defaultView: null });
  Injector.singleton(AppLifecycle, new AppLifecycle(page as unknown as Document));
  vi.stubEnv("PROD", true);
  vi.stubGlobal("matchMedia", () => ({ matches: true }));
  const clock = new ManualClock();
  const firstStart = clock.now();
  Injector.singleton(SharedPreferenceHelper, preferencesOn(undefined, clock));
  const visit = async (startedAt: number, saveData: boolean) => {
    vi.stubGlobal("navigator", { connection: { saveData }, serviceWorker: { register } });
    await keepOffline(startedAt);
    return register.mock.calls.splice(0).length;
  };
  expect(await visit(firstStart, true)).toBe(0);
  expect(await visit(firstStart, false)).toBe(1);
  expect(await visit(firstStart + 1, true)).toBe(1);
  vi.unstubAllEnvs();
  vi.unstubAllGlobals();
});
