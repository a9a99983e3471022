/*
 * Runs the store with videos that a test ends by hand: `watchRewardAdV2` parks its resolver in
 * `videos`, and `endVideo` resolves the latest one with a result. The multiples paid land in
 * `paid`, so each test can compare the payment with the store's state before and after the video.
 */
import { expect, test, vi } from "vitest";
import { RoundRewardStore } from "./round-reward-store";

vi.mock("../../kit/toast", () => ({ showCommonToast() {} }));

function open() {
  const videos: ((result: 1 | -1 | -2) => void)[] = [];
  const paid: number[] = [];
  const watchInterstitial = vi.fn(async () => true);
  const store = new RoundRewardStore(
    { watchRewardAdV2: () => new Promise((end) => videos.push(end)), watchInterstitial },
    { didAskForVideo() {}, didWatch() {}, didContinue() {} },
    (multiple) => paid.push(multiple),
  );
  return { store, paid, watchInterstitial, endVideo: (result: 1 | -1 | -2) => videos.pop()?.(result) };
}

test("a video pays the multiplier that was on the button when it was tapped, and replaces the next ad", async () => {
  const { store, paid, watchInterstitial, endVideo } = open();
  store.offer(10);
  const watch = store.watch();
  // The pointer's last frame.
  store.offer(3);
  // While the video runs, the store is busy: the offer of 3 is dropped, and both a second tap and
  // continuing return false.
  expect([store.offered, await store.watch(), await store.goOn()]).toEqual([10, false, false]);
  endVideo(1);
  expect([await watch, paid, store.rewardMulti]).toEqual([true, [10], 10]);
  // The store stays busy after a paid video, yet `goOn` returns true because it checks
  // `rewardMulti` (now 10) before `isBusy`.
  expect([await store.goOn(), watchInterstitial.mock.calls]).toEqual([true, []]);
});

test.each([-1, -2] as const)(
  "a video that ends with %i pays nothing, and another one may follow",
  async (result) => {
    const { store, paid, watchInterstitial, endVideo } = open();
    const watch = store.watch();
    endVideo(result);
    expect([await watch, paid, store.isBusy]).toEqual([false, [], false]);
    store.offer(7);
    expect(store.offered).toBe(7);
    expect(await store.goOn()).toBe(true);
    expect(watchInterstitial).toHaveBeenCalledOnce();
  },
);
