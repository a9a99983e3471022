/*
 * Runs the ads from their start to their rewards against a scripted service and a clock that the
 * tests move by hand. Before each test, `setUp` makes a new phone with its services, route stack
 * and event log, and `started` brings a manager to the fifth second. A test then sets what the
 * service will answer, or reports events itself, lets time pass and checks results, loads,
 * overlays or logged events. The helpers share `phone`, so a test that needs another configuration
 * has to replace it before calling `started`.
 */
import { observable, runInAction } from "mobx";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { adsPhone, settle } from "../../tests/support/ads-phone";
import type { ManualClock } from "../../tests/support/manual-clock";
import { minute, second } from "../base/clock";
import { AdListeners } from "./ad-listeners";
import { type AdEvent, type AdKind, type AdsBridge, type AdUnit, adState } from "./ads-bridge";
import { AdsConfig } from "./ads-configs";
import { AdsManager } from "./ads-manager";
import { AdsStore } from "./ads-store";
import { FullScreenAd } from "./full-screen-ad";
import { InterstitialGate } from "./interstitial-gate";
import { StandInAds } from "./stand-in-ads";
import { WatchVideoAdsResult } from "./watch-ad";
import { takeVideoOffer } from "./watch-video";

/** An ads service that only does what the test tells it to. */
class ScriptedAds implements AdsBridge {
  /**
   * 0 counts as neither loaded nor loading, so a load refused in this state is a failure and gets
   * retried.
   */
  states: Record<AdKind, number> = { rewarded: 0, interstitial: 0, banner: 0 };
  /**
   * Reported within `show`, before its promise resolves: a watch that began to listen only after
   * the call would miss them.
   */
  showEvents: readonly AdEvent[] = [];
  readonly calls: string[] = [];
  private readonly listeners = new AdListeners();
  /**
   * Has to stay below `listeners`, since fields are initialised from top to bottom.
   */
  readonly listen = this.listeners.add;
  private readonly units = new Map<AdKind, AdUnit>();

  constructor(private readonly clock: ManualClock) {}

  isConsentSettled = async () => true;
  initialize = async () => true;
  setKeywords = async () => {};
  resetGdpr = async () => true;
  openDebugger = async () => {};
  requestGdpr = async () => 2;
  checkConsentDialogStatus = async () => 0;
  afterAcceptPrivacy = async () => {};
  hide = async () => {};
  dispose = async () => {};
  listenToImpressions = () => {};
  getAdState = async ({ kind }: AdUnit) => this.states[kind];

  /**
   * Records the request with its second, as in "rewarded 11", and refuses it. An ad becomes
   * available only when a test changes `states` or reports an event.
   */
  load = async (ad: AdUnit) => {
    this.units.set(ad.kind, ad);
    this.calls.push(`${ad.kind} ${this.clock.now() / second}`);
    return false;
  };

  /**
   * Uses the ad up. The state falls to 0 before the events go out, so the load that follows
   * onAdHidden finds nothing loaded, and a second show is refused.
   */
  show = async (ad: AdUnit) => {
    const isAccepted = this.states[ad.kind] === adState.loaded;
    this.states[ad.kind] = 0;
    if (isAccepted) for (const event of this.showEvents) this.report(ad.kind, event);
    return isAccepted;
  };

  report(kind: AdKind, event: AdEvent): void {
    const id = this.units.get(kind)?.id ?? 0;
    this.listeners.tell({ id, kind }, { event });
  }
}

function setUp(config = "{}") {
  const phone = adsPhone({ [AdsConfig.key]: config });
  return { ...phone, bridge: new ScriptedAds(phone.clock) };
}

let phone: ReturnType<typeof setUp>;
beforeEach(() => {
  phone = setUp();
});

/**
 * The first video load comes at 1 s and the first interstitial load at 5 s. Both still find the
 * state 0 and fail, so retries are already pending when `states` takes effect: at 11 s for the
 * video and at 15 s for the interstitial.
 */
async function started(states: Partial<ScriptedAds["states"]> = {}) {
  const ads = new AdsManager(phone.bridge, phone.services);
  await ads.init({ interDelay: 5 * second, rewardDelay: second });
  await phone.wait(5 * second);
  Object.assign(phone.bridge.states, states);
  return ads;
}

test("failed loads are retried with growing delays", async () => {
  await started();
  await phone.wait(270 * second);
  const timesOf = (kind: AdKind) =>
    phone.bridge.calls.filter((call) => call.startsWith(kind)).map((call) => Number(call.split(" ")[1]));
  // The start took 5 s, so the calls cover 275 s. Each failure adds 10 s to the delay, up to 60 s:
  // 1 + 10 = 11, 11 + 20 = 31, 31 + 30 = 61, and from 151 on the steps stay at 60.
  expect(timesOf("rewarded")).toEqual([1, 11, 31, 61, 101, 151, 211, 271]);
  expect(timesOf("interstitial")).toEqual([5, 15, 35, 65, 105, 155, 215, 275]);
});

test("a load that is refused during another is no failure, and a success resets the delays", async () => {
  await started({ rewarded: adState.loading });
  // Reaches the retry at 11 s. It is refused, but the state is loading, so no further retry is
  // scheduled and the next minute stays empty.
  await phone.wait(6 * second);
  const { bridge } = phone;
  bridge.calls.length = 0;
  await phone.wait(60 * second);
  expect(bridge.calls.filter((call) => call.startsWith("rewarded"))).toEqual([]);

  bridge.report("rewarded", "onAdLoaded");
  bridge.states.rewarded = 0;
  bridge.report("rewarded", "onAdLoadFailed");
  // It is 71 s now. After the reset this is the first failure, retried 10 s later at 81 s; if the
  // earlier one still counted, the retry would come at 91 s.
  await phone.wait(10 * second);
  expect(bridge.calls.filter((call) => call.startsWith("rewarded"))).toEqual(["rewarded 81"]);
});

// The first event that has an outcome decides. A reward after onAdHidden comes too late and gives
// -2, while one without onAdDisplayed still counts.
test.each<[AdEvent[], number]>([
  [["onAdDisplayed", "onUserRewarded", "onAdHidden"], 1],
  [["onAdDisplayed", "onAdHidden"], -2],
  [["onAdDisplayed", "onAdHidden", "onUserRewarded"], -2],
  [["onUserRewarded", "onAdHidden"], 1],
  [["onAdDisplayFailed"], -1],
])("a watch with the events %s ends with %i", async (events, result) => {
  const ads = await started({ rewarded: adState.loaded });
  phone.bridge.showEvents = events;
  expect(await ads.watchRewardAd("endless_revive")).toBe(result);
  expect(phone.routes.stack).toEqual([]);
});

test("the loading overlay closes for the video, and the call resolves when the video ends", async () => {
  const ads = await started({ rewarded: adState.loaded });
  phone.bridge.showEvents = ["onAdDisplayed"];
  let result: number | undefined;
  void ads.watchRewardAd("endless_revive").then((end) => {
    result = end;
  });
  await settle();
  expect(phone.routes.popIfAllowed()).toBe(false);
  expect(phone.routes.top?.request.name).toBe("Dialog_ads_loading");
  // The overlay stays for 200 ms after onAdDisplayed, until the ad covers the screen.
  await phone.wait(200, 200);
  expect(phone.routes.stack).toEqual([]);
  // The limit of 5 s is only for an ad that hasn't appeared. Once it is under way, the watch goes
  // on waiting.
  await phone.wait(minute);
  expect(result).toBeUndefined();
  phone.bridge.report("rewarded", "onUserRewarded");
  await settle();
  expect(result).toBe(1);
});

// `at` is the second at which the ad becomes ready. The call has to resolve by `end`, but later
// than `end` - 1: with a video ready at 2 s, between 2.5 and 3.5 s. An interstitial that is ready
// from the start is used only after more than 4.5 s, and one that comes at 6 s isn't used at all.
test.each([
  { when: "a video is ready after 2 s", kind: "rewarded", at: 2, end: 3.5, result: 1 },
  { when: "only an interstitial is ready", kind: "interstitial", at: 0, end: 5.5, result: 1 },
  { when: "an interstitial comes too late", kind: "interstitial", at: 6, end: 60.5, result: -2 },
  { when: "nothing comes in a minute", kind: "banner", at: 0, end: 60.5, result: -2 },
  {
    when: "testers have switched videos off",
    kind: "rewarded",
    at: 0,
    end: 60.5,
    result: -2,
    noRewardAd: true,
  },
] as const)("the wait for a video ends when $when", async ({ kind, at, end, result, ...settings }) => {
  const ads = await started();
  Object.assign(phone.services.settings, settings);
  phone.bridge.showEvents = ["onAdDisplayed", "onUserRewarded", "onAdHidden"];
  const start = phone.clock.now();
  let ended = 0;
  const watch = ads.watchRewardAd("free_coin").finally(() => {
    ended = phone.clock.now() - start;
  });
  await phone.wait(at * second);
  phone.bridge.states[kind] = adState.loaded;
  // Brings the total to 61 s, past the longest wait of 60.5 s. The clock doesn't move on its own,
  // so with less time `await watch` could hang.
  await phone.wait(61 * second - at * second);
  expect(await watch).toBe(result);
  expect(ended).toBeLessThanOrEqual(end * second);
  expect(ended).toBeGreaterThan((end - 1) * second);
});

test("testers who have switched videos off aren't offered any", async () => {
  const manager = await started();
  const ads = new AdsStore(true, 0, async () => manager, vi.fn());
  // The store gets its manager with the first question. Until then, `isRewardVideoOnlyLoaded` is
  // false whatever the service reports.
  await ads.isRewardVideoLoaded();
  phone.bridge.report("rewarded", "onAdLoaded");
  expect(ads.isRewardVideoOnlyLoaded).toBe(true);
  Object.assign(phone.services.settings, { noRewardAd: true });
  expect(ads.isRewardVideoOnlyLoaded).toBe(false);
});

test("an interstitial withheld from a new player is reported only where that is wanted", async () => {
  phone = setUp('{"iad_free_m":3}');
  const ads = await started({ interstitial: adState.loaded });
  // Empties and returns the same array each time, so a result has to be compared before the next
  // call.
  const heard = async (reportsWithheld: boolean) => {
    phone.events.length = 0;
    await ads.watchInterstitial("round_continue", { reportsWithheld });
    return phone.events;
  };
  expect(await heard(true)).toEqual(["iads_scene_imp", "iads_scene_imp_fail"]);
  expect(await heard(false)).toEqual([]);
});

test("a player can continue after a minute if an interstitial never reports its end", async () => {
  const ads = await started({ interstitial: adState.loaded });
  // By then the player isn't new any more.
  await phone.wait(11 * minute, minute);
  phone.bridge.showEvents = ["onAdDisplayed"];
  let hasEnded: boolean | undefined;
  void ads.watchInterstitial("activity_game_stats").then((end) => {
    hasEnded = end;
  });
  await settle();
  // One second short of the limit, the call is still open, although the overlay has closed.
  await phone.wait(minute - second);
  expect([hasEnded, phone.routes.stack.length]).toEqual([undefined, 0]);
  await phone.wait(second);
  expect(hasEnded).toBe(false);
});

test("a player can continue after a video that never reports its end, but gets no reward", async () => {
  const ads = await started({ rewarded: adState.loaded });
  phone.bridge.showEvents = ["onAdDisplayed"];
  const watch = ads.watchRewardAd("daily_challenge");
  await settle();
  // The video had appeared, so the watch ends as closed, -2, and not as failed, -1.
  await phone.wait(5 * minute, minute);
  expect(await watch).toBe(WatchVideoAdsResult.closed);
});

test("a player can continue if the ads' code doesn't load", async () => {
  // The store's time limit doesn't run on the phone's manual clock, so Vitest's timers have to
  // move it.
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const ads = new AdsStore(true, 0, () => new Promise(() => {}), vi.fn());
  const answers = Promise.all([ads.watchInterstitial("round_continue"), ads.watchRewardAdV2("free_coin")]);
  await vi.advanceTimersByTimeAsync(10 * second);
  // An interstitial that can't be shown counts as over, hence true; false is kept for one that
  // never reported its end.
  expect(await answers).toEqual([true, WatchVideoAdsResult.failed]);
});

test("a failed start of the ads is repeated with the next call", async () => {
  const { bridge, services, wait } = phone;
  const answers = [new Error("no network"), false, true];
  bridge.initialize = async () => {
    const answer = answers.shift();
    if (typeof answer !== "boolean") throw answer;
    return answer;
  };
  const manager = new AdsManager(bridge, { ...services, reportError: vi.fn() });
  const loads = [Promise.reject(new Error("no code")), Promise.resolve(manager)];
  // Marks the rejection as handled in advance, so that it can't count as unhandled before the
  // store picks it up.
  loads[0]?.catch(() => {});
  const ads = new AdsStore(true, 0, () => loads.shift() ?? Promise.reject(), vi.fn());
  expect(await ads.isRewardVideoLoaded()).toBe(false);
  // Nobody has needed the ads yet.
  expect(answers).toHaveLength(3);
  // The store has dropped the rejected load, so this call loads the code again and gets as far as
  // the first answer, the error.
  expect(await ads.init()).toBe(false);
  for (const left of [1, 0]) {
    await ads.isRewardVideoLoaded();
    // The store doesn't wait for the repeated start, which gets its time here. After the
    // successful one, 10 s also cover the first video load, due after 1 s.
    await wait(10 * second);
    expect(answers).toHaveLength(left);
  }
  expect(bridge.calls[0]).toMatch("rewarded");
});

test("the ads wait until iOS has asked the player about tracking", async () => {
  const { bridge, services } = phone;
  let status = 0;
  const tracking = { ...services.tracking, getTrackingAuthorizationStatus: async () => status };
  const initialize = vi.spyOn(bridge, "initialize");
  const ads = new AdsManager(bridge, { ...services, tracking });
  const delays = { interDelay: 0, rewardDelay: 0 };
  expect(await ads.init(delays)).toBe(false);
  expect(initialize).not.toHaveBeenCalled();
  // On iOS, 0 means that the player hasn't been asked and 2 that tracking is denied. A refusal is
  // an answer too, so the ads may start.
  status = 2;
  expect(await ads.init(delays)).toBe(true);
});

test("new players see no interstitials, and others at most one a minute", async () => {
  phone = setUp('{"iad_free_m":3,"iad_bj_min_level":5}');
  const { clock, services, bridge, events } = phone;
  const ad = new FullScreenAd("interstitial", bridge, services);
  const gate = new InterstitialGate(() => ad, services);
  expect(await new InterstitialGate(() => undefined, services).check()).toBe("interstitial_not_init");
  // The time of the installation is stored.
  await settle();
  // The ad closes at 2.5 minutes and the check follows at exactly 3, which still counts as new
  // because the limit is inclusive.
  clock.wind(2.5 * minute);
  ad.hiddenAt = clock.now();
  clock.wind(0.5 * minute);
  expect(await gate.check()).toBe("new_user");
  // Level 5 is reached, so the player isn't new, and the next rule applies: the last ad closed
  // only 30 s ago.
  expect(await gate.check((minLevel) => minLevel <= 5)).toBe("interval");
  clock.wind(1);
  expect(await gate.check()).toBe("interval");
  expect(await gate.show("endless_new")).toBe(false);
  expect(events.splice(0)).toEqual(["iads_scene_imp", "iads_scene_imp_fail"]);
  // Makes it 30,001 + 29,998 = 59,999 ms since the ad closed, the last moment within the interval.
  // One more, and only the missing ad stands in the way.
  clock.wind(30 * second - 2);
  expect(await gate.check()).toBe("interval");
  clock.wind(1);
  expect(await gate.check()).toBe("no_fill");
  bridge.states.interstitial = adState.loaded;
  expect(await gate.show("endless_new")).toBe(true);
});

test.each([
  { isRewardVideoOnlyLoaded: true, hasInterstitial: true, isReported: false },
  { isRewardVideoOnlyLoaded: false, hasInterstitial: true, isReported: true },
  { isRewardVideoOnlyLoaded: false, hasInterstitial: false, isReported: false },
])("a missed video is reported: $isReported", async ({ hasInterstitial, isReported, ...state }) => {
  // The offer succeeds in each case, as the watch below always returns the reward; only the report
  // differs.
  const { events, services } = phone;
  const watchRewardAdV2 = async () => WatchVideoAdsResult.rewarded;
  const ads = { ...state, isInterstitialLoaded: async () => hasInterstitial, watchRewardAdV2 };
  expect(await takeVideoOffer({ ads, analytics: services.analytics }, "free_ad_btn")).toBe(true);
  expect(events.includes("rads_n_iads_y")).toBe(isReported);
});

test("a banner is shown while its page wants it, once the service has started", async () => {
  const { bridge, services } = phone;
  const calls: string[] = [];
  Object.assign(bridge, {
    show: async () => calls.push("show"),
    hide: async () => calls.push("hide"),
    dispose: async () => calls.push("dispose"),
  });
  const ads = new AdsManager(bridge, services);
  const isInFront = observable.box(true);
  const remove = ads.addBanner("endless_game", () => isInFront.get());
  expect(bridge.calls).toEqual([]);
  // Delays of a minute keep videos and interstitials from adding loads, which leaves the banner's
  // at 0 s.
  await ads.init({ interDelay: minute, rewardDelay: minute });
  expect(bridge.calls).toEqual(["banner 0"]);
  // Nothing is awaited from here on, so each change has to reach the bridge synchronously.
  bridge.report("banner", "onAdLoaded");
  runInAction(() => isInFront.set(false));
  runInAction(() => isInFront.set(true));
  remove();
  expect(calls).toEqual(["show", "hide", "show", "dispose"]);
});

test("if cards replace videos, each is followed to its end, and nothing else interrupts a game", async () => {
  const { services, events, wait } = phone;
  const endings = [true, false, new Error("no card")];
  const showCard = async () => {
    const ending = endings.shift();
    if (typeof ending !== "boolean") throw ending;
    return ending;
  };
  const ads = new AdsManager(new StandInAds(showCard), services);
  await ads.init({ interDelay: 0, rewardDelay: 0 });
  const results: number[] = [];
  while (endings.length > 0) {
    // Longer than the shortest retry delay, 10 s.
    await wait(11 * second);
    results.push(await ads.watchRewardAd("free_coin"));
  }
  expect(results).toEqual([1, -2, -1]);
  // By then the player no longer counts as new, so that can't be why the interstitial is refused.
  await wait(11 * minute, 10 * second);
  expect(await ads.showInterstitial("endless_new")).toBe(false);
  expect(events).not.toContain("iads_load");
});
