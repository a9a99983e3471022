/*
 * Plays whole turns of a LuckWheel on fake services and checks which prize is paid, how many times
 * over, and when none is. `start` arranges a situation, begins a turn and lets the wheel land, so
 * each test takes over where the player is asked or the prize is paid. Time moves only by hand and
 * the random number is fixed, so the draw depends only on whether the turn is a lucky one.
 */
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../../tests/support/manual-clock";
import { MemoryTexts } from "../../../tests/support/memory-texts";
import { preferencesOn } from "../../../tests/support/preferences-on";
import { type LevelReward, rewardOf } from "../../economy/level-reward";
import { showCommonToast } from "../../kit/toast";
import { LuckWheel, turnTime } from "./luck-wheel";
import { scoreTask, type Task } from "./task";

// Vitest moves this call above the imports, so the code that the wheel runs gets the mock as well.
vi.mock("../../kit/toast", () => ({ showCommonToast: vi.fn() }));

const task: Task = { ...scoreTask(1000), progress: 1 };
/** This random number draws 10 coins, or 3 `rotate` from the big prizes alone. */
const small = 0.3;

async function start({ hasVideo = true, isRewarded = true, canRetry = false, isFirst = false } = {}) {
  const clock = new ManualClock();
  const preferences = preferencesOn(new MemoryTexts({ task_first_click_claim: `${isFirst}` }), clock);
  const showPaid = vi.fn(async () => {});
  // The mock is shared by the whole module, so calls from an earlier `start` would otherwise be
  // counted again.
  vi.mocked(showCommonToast).mockClear();
  const tasks = {
    setReward: (drawn: Task, reward: LevelReward) => ({ ...drawn, reward }),
    claimTaskReward: vi.fn(({ reward }: Task, times = 1) => reward && { ...reward, multiple: times }),
    holdDay: () => () => {},
  };
  const services = {
    tasks: tasks as never,
    ads: { isRewardVideoLoaded: async () => hasVideo, watchRewardAdV2: async () => (isRewarded ? 1 : -1) },
    preferences,
    analytics: { logEvent: vi.fn(), logEventEx: vi.fn(), logFbSearch: vi.fn() },
    logAdBtn: () => {},
    canRetry: () => canRetry,
    clock,
    random: () => small,
  } as const;
  const wheel = new LuckWheel(services, showPaid);
  /** Waits for one turn of the wheel to end. */
  const land = async () => {
    // A turn puts a new object here, but only after a stored flag has been read. Winding the clock
    // earlier would miss the pause that it has to end.
    const { turn } = wheel;
    await vi.waitFor(() => expect(wheel.turn).not.toBe(turn));
    clock.wind(turnTime);
    // Lets the waiting promise callbacks run, so that the offer or the payment is there
    // afterwards.
    await new Promise((resolve) => setImmediate(resolve));
  };
  // Can't be awaited here, since it may end only once the player has chosen. It is returned inside
  // an object because an async function would wait for a bare promise.
  const opened = wheel.openTaskReward(task);
  await land();
  return {
    wheel,
    opened,
    land,
    showPaid,
    paid: () => tasks.claimTaskReward.mock.results.map(({ value }) => value),
  };
}

const tenCoins = rewardOf({ coin: 10 });

test.each([
  ["the player's first prize is a big one, and paid at once", { isFirst: true }, { rotate: 3 }],
  ["without a video, the prize is paid at once", { hasVideo: false }, { coin: 10 }],
])("%s", async (_, situation, prize) => {
  const { wheel, opened, paid, showPaid } = await start(situation);
  expect(wheel.offer).toBeUndefined();
  await opened;
  expect(paid()).toEqual([expect.objectContaining({ ...prize, multiple: 1 })]);
  expect(showPaid).toHaveBeenCalledOnce();
  expect(wheel.isBusy).toBe(false);
});

test.each([
  ["claim", true, 1],
  ["double", true, 2],
  ["double", false, 1],
] as const)("%s, with the video seen: %s, pays %d times", async (choice, isRewarded, times) => {
  const { wheel, opened, paid } = await start({ isRewarded });
  expect(wheel.offer).toEqual({ reward: tenCoins, canRetry: false });
  wheel.onChoose(choice);
  // The first choice has already settled the promise, so this second tap changes nothing: "double"
  // still pays 2 times.
  wheel.onChoose("claim");
  await opened;
  expect(paid()).toEqual([{ ...tenCoins, multiple: times }]);
});

test("another turn for a video replaces the first prize, and is paid at once", async () => {
  const { wheel, opened, land, paid } = await start({ canRetry: true });
  expect(wheel.offer?.canRetry).toBe(true);
  wheel.onChoose("retry");
  await land();
  await opened;
  expect(paid()).toEqual([expect.objectContaining({ rotate: 3 })]);
});

test("a prize stays unclaimed if the video for another turn fails, or if the player leaves", async () => {
  const refused = await start({ canRetry: true, isRewarded: false });
  refused.wheel.onChoose("retry");
  await refused.opened;
  expect(showCommonToast).toHaveBeenCalledOnce();
  const left = await start();
  left.wheel.leave();
  // Until this turn has ended the wheel is busy, and the next call would return without turning.
  await left.opened;
  // After leaving, a new turn still spins, but its question is answered with "leave" at once.
  await Promise.all([left.wheel.openTaskReward(task), left.land()]);
  expect([refused.paid(), left.paid()]).toEqual([[], []]);
});
