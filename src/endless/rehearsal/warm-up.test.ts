/*
 * Starts warmUp with a mocked rehearsal and checks whether a touch during the loading of the
 * rehearsal's code prevents it. In both cases the pictures must still be cached in the end.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ManualClock } from "../../../tests/support/manual-clock";
import type { GameServices } from "../../classic/game-services";

const rehearse = vi.fn(async () => {});
vi.mock("./rehearse", () => ({ rehearse }));

beforeEach(() => {
  // The module under test keeps its rehearsal promise in a module variable, so without a fresh
  // import the second case would reuse the first one's result.
  vi.resetModules();
  rehearse.mockClear();
  vi.stubGlobal("window", new EventTarget());
});
afterEach(() => vi.unstubAllGlobals());

test.each([
  { who: "looks at the board", touches: 0, rehearsals: 1 },
  { who: "has begun before its code is there", touches: 1, rehearsals: 0 },
])("a player who $who has $rehearsals rehearsals beside their moves", async ({ touches, rehearsals }) => {
  const { warmUp } = await import("./warm-up");
  const clock = new ManualClock();
  const preCacheList = vi.fn(async () => {});
  void warmUp({ clock, pictures: { preCacheList } } as unknown as GameServices, []);
  // The listener is already there, because warmUp runs synchronously up to its first await.
  for (let touch = 0; touch < touches; touch++) window.dispatchEvent(new Event("pointerdown"));
  await vi.waitFor(() => {
    clock.wind(1000);
    expect(preCacheList).toHaveBeenCalled();
  });
  expect(rehearse).toHaveBeenCalledTimes(rehearsals);
});
