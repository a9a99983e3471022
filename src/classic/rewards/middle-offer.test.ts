import { observable, runInAction } from "mobx";
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../../tests/support/manual-clock";
import { second } from "../../base/clock";
import { showCommonToast } from "../../kit/toast";
import { AnalyticsUtil } from "../../reporting/analytics-util";
import { MiddleOffer } from "./middle-offer";

vi.mock("../../kit/toast", () => ({ showCommonToast: vi.fn() }));

function open(watched: 1 | -1 | -2 = 1) {
  const clock = new ManualClock();
  const ads = observable({
    hasAds: true,
    isRewardVideoOnlyLoaded: false,
    isInterstitialLoaded: async () => false,
    watchRewardAdV2: async (): Promise<1 | -1 | -2> => watched,
  });
  const rewarded = vi.fn();
  const player = observable({ sees: true });
  const play = observable({ gameCount: 1, pay: rewarded, countCoins() {} });
  const analytics = new AnalyticsUtil({});
  const logEvent = vi.spyOn(analytics, "logEvent");
  const offer = new MiddleOffer(
    {
      clock,
      ads,
      analytics,
      remoteConfig: { read: ({ fallback }: { fallback: unknown }) => fallback } as never,
    },
    play,
    () => player.sees,
  );
  const load = () =>
    runInAction(() => {
      ads.isRewardVideoOnlyLoaded = true;
    });
  /** The buttons that were logged as shown. */
  const shown = () =>
    logEvent.mock.calls.flatMap(([name, given]) => (name === "rads_btn_imp" ? [given?.item_category] : []));
  return { offer, player, play, clock, rewarded, load, shown };
}

test("big wipes add up to one offer, whose time restarts and runs only while the player sees it", async () => {
  const { offer, player, clock, rewarded } = open();
  offer.addWipe(3);
  clock.wind(3 * second);
  offer.addWipe(4);
  expect(offer.wipeCoins).toBe(35);
  clock.wind(1400);
  expect(offer.leftMilliseconds).toBe(4900);
  offer.pauseTimerAnim();
  clock.wind(60 * second);
  runInAction(() => {
    player.sees = false;
  });
  offer.resumeTimerAnim();
  clock.wind(60 * second);
  expect([offer.leftMilliseconds, offer.wipeCoins]).toEqual([4900, 35]);
  const watch = offer.watchForWipe();
  // A piece was still being dragged.
  offer.addWipe(3);
  expect(await watch).toBe(50);
  expect(rewarded.mock.calls).toEqual([[50, "wipe_reward_btn"]]);
  expect(offer.wipeCoins).toBe(0);
});

test.each([
  { name: "is closed early", watched: -2, toasts: 0 },
  { name: "fails to load", watched: -1, toasts: 1 },
] as const)("an offer whose video $name stays until its time is over", async ({ watched, toasts }) => {
  vi.mocked(showCommonToast).mockClear();
  const { offer, clock, rewarded } = open(watched);
  offer.addWipe(3);
  clock.wind(2 * second);
  expect(await offer.watchForWipe()).toBe(0);
  expect([offer.wipeCoins, vi.mocked(showCommonToast).mock.calls.length]).toEqual([15, toasts]);
  clock.wind(6 * second);
  expect([offer.wipeCoins, rewarded.mock.calls.length]).toEqual([0, 0]);
});

test("an offer can be taken once, as long as it is visible, even while it shrinks", async () => {
  const { offer, clock, rewarded } = open();
  offer.addWipe(3);
  clock.wind(1400 + 5000);
  expect(offer.offersWipeCoins).toBe(false);
  expect(await offer.watchForWipe()).toBe(15);
  clock.wind(second);
  expect([offer.wipeCoins, rewarded.mock.calls.length]).toEqual([0, 1]);
});

test("a new game clears the offers of the last one, and makes none for half a minute", () => {
  const { offer, play, clock, load } = open();
  const beginAnother = () =>
    runInAction(() => {
      play.gameCount += 1;
    });
  offer.addWipe(3);
  beginAnother();
  expect(offer.wipeCoins).toBe(0);
  load();
  clock.wind(30 * second);
  expect(offer.offersFreeVideo).toBe(true);
  beginAnother();
  clock.wind(29 * second);
  expect(offer.offersFreeVideo).toBe(false);
  clock.wind(second);
  expect(offer.offersFreeVideo).toBe(true);
});

test("a free video is offered after 30 seconds, then a minute after each, and never with a wipe's coins", async () => {
  const { offer, clock, load } = open();
  clock.wind(30 * second);
  expect(offer.offersFreeVideo).toBe(false);
  load();
  expect(offer.offersFreeVideo).toBe(true);
  expect(await offer.watchForFree()).toBe(10);
  clock.wind(59 * second);
  expect(offer.offersFreeVideo).toBe(false);
  clock.wind(second);
  expect(offer.offersFreeVideo).toBe(true);

  offer.addWipe(3);
  expect(offer.offersFreeVideo).toBe(false);
  clock.wind(1400 + 5000 + 300);
  expect([offer.wipeCoins, offer.offersFreeVideo]).toEqual([0, false]);
  clock.wind(30 * second);
  expect(offer.offersFreeVideo).toBe(true);
});

test("each offer is logged once, when the player sees it", () => {
  const { offer, player, clock, load, shown } = open();
  const look = (sees: boolean) =>
    runInAction(() => {
      player.sees = sees;
    });
  look(false);
  load();
  clock.wind(30 * second);
  expect(shown()).toEqual([]);
  for (const sees of [true, false, true]) look(sees);
  expect(shown()).toEqual(["free_ad_btn"]);
  offer.addWipe(3);
  offer.addWipe(4);
  expect(shown()).toEqual(["free_ad_btn", "wipe_reward_btn"]);
});
