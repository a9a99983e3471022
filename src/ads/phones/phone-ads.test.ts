import { observable, runInAction } from "mobx";
import { assert, expect, test, vi } from "vitest";
import { adsPhone } from "../../../tests/support/ads-phone";
import { second } from "../../base/clock";
import { AdsManager } from "../ads-manager";
import { AdsStore } from "../ads-store";
import { AdsMediation } from "./ads-mediation";
import { type AdsPlugin, PhoneAds } from "./phone-ads";
import type { AdInfo, ConsentPlugin, MediationPlugin, PhoneWindow } from "./plugins";

// Vitest hoists this above the imports, so the modules under test see these settings. The unit
// names return in the expectations: "video" in the impressions, "strip" in the banner calls.
vi.mock("../../device/ad-settings", () => {
  const unit = (adUnitId: string) => ({ adUnitId, adAmazonSlotId: "" });
  return { adSettings: { rewarded: unit("video"), interstitial: unit("page"), banner: unit("strip") } };
});

/**
 * Stands for a service or form that doesn't answer, to show that nothing waits for it without a
 * limit.
 */
const never = () => new Promise<never>(() => {});

/**
 * A phone's window with both plugins. They behave like the real ones in the normal case, unless a test changes that.
 */
class PhoneStandIn extends EventTarget implements PhoneWindow {
  /** The calls to the mediation, and when the form was open. */
  readonly calls: string[] = [];
  /**
   * The status that the form's service has for the player, and the one that the plugin knows: 0 before it has asked.
   */
  truth = 2;
  status = 0;
  /**
   * Asking for an update copies `truth` into `status`, and showing the form sets 3. So a test only
   * sets `truth` to 1 to make the form necessary.
   */
  readonly consent: ConsentPlugin = {
    getConsentStatus: async () => this.status,
    requestInfoUpdate: async () => {
      this.status = this.truth;
    },
    loadForm: async () => ({
      show: async () => {
        this.calls.push("form");
        this.status = 3;
      },
    }),
    reset: async () => {
      this.status = 0;
    },
  };
  /**
   * What the mediation does in response to a call. Tests replace single entries, and a method
   * without an entry is only logged.
   */
  readonly answers: Partial<MediationPlugin> = {
    initialize: (_, onEnd) => onEnd({ countryCode: "DE" }),
    loadRewardedAd: (adUnitId) => this.fire("OnRewardedAdLoadedEvent", { adUnitId }),
    loadInterstitial: (adUnitId) => this.fire("OnInterstitialLoadedEvent", { adUnitId }),
    createBanner: (adUnitId) => this.fire("OnBannerAdLoadedEvent", { adUnitId, revenue: 0.001 }),
  };
  /**
   * Gives a function for whatever method is asked for, so that calls such as `setHasUserConsent`
   * need no code of their own.
   */
  readonly applovin = new Proxy({} as MediationPlugin, {
    get:
      (_, name: keyof MediationPlugin) =>
      (...parameters: unknown[]) => {
        // Callbacks can't be compared as text. `initialize` with its callback is logged as
        // "initialize key".
        const said = parameters.filter((parameter) => typeof parameter !== "function");
        this.calls.push([name, ...said].join(" "));
        (this.answers[name] as ((...parameters: unknown[]) => void) | undefined)?.(...parameters);
      },
  });

  /** Events arrive separately, after the call that causes them. */
  fire(name: string, info: AdInfo = {}): void {
    // An event sent during the call would be lost: `FullScreenUnit.load` enters `loading` only
    // after the plugin's method returns, and would overwrite `loaded`.
    setImmediate(() => this.dispatchEvent(Object.assign(new Event(name), info)));
  }
}

function setUp({ sdkKey = "key", purposes = "" } = {}) {
  const phone = adsPhone();
  const page = new PhoneStandIn();
  const reportError = vi.fn();
  const mediation = new AdsMediation({
    page,
    isReady: Promise.resolve(),
    clock: phone.clock,
    sdkKey,
    getPurposeConsents: async () => purposes,
  });
  // The bridge calls the mediation directly, without Capacitor's registration in between.
  const bridge = new PhoneAds(mediation as unknown as AdsPlugin);
  // Services that wait for the player's consent don't answer before it.
  Object.assign(phone.services.analytics, { getAppInstanceId: never });
  // If the start of the ads waited for this, each test that calls `start` would hang.
  const consents = { refreshConsents: never };
  const manager = new AdsManager(bridge, { ...phone.services, consents, reportError });
  const ads = new AdsStore(true, 50, async () => manager, reportError);
  // The result is returned only after the clock has moved, because `init` may itself wait for that
  // clock.
  const start = async () => {
    const isStarted = ads.init({ interDelay: second, rewardDelay: second });
    await phone.wait(3 * second);
    return isStarted;
  };
  return { ...phone, page, ads, start, reportError };
}

// Each row has the events after the call to show the video, and the result for the player: 1 with
// a reward, -2 if the video ended without one, -1 if it wasn't displayed.
test.each([
  ["Displayed ReceivedReward Hidden", 1],
  ["Displayed Hidden", -2],
  ["Displayed Hidden ReceivedReward", 1],
  ["FailedToDisplay", -1],
  // Without an event these players don't know that they can continue, so they touch the page.
  ["Displayed", -2],
  ["", -1],
])("a video with the events '%s' ends with %i", async (names, result) => {
  const { ads, page, start, wait, trackAdRevenue } = setUp();
  await start();
  page.answers.showRewardedAd = (adUnitId) => {
    for (const name of names.match(/\w+/g) ?? []) {
      page.fire(`OnRewardedAd${name}Event`, {
        adUnitId,
        networkName: "Net",
        revenue: 0.02,
        errorCode: "-23",
      });
    }
  };
  const watch = ads.watchRewardAdV2("endless_revive");
  await wait(11 * second);
  // Ends the videos that sent no closing event. If the video was displayed, the unit reports it as
  // hidden, which gives -2, otherwise as failed to display, which gives -1.
  page.fire("pointerdown");
  await wait(second);
  expect(await watch).toBe(result);
  const impression = ["applovin_max_sdk", { revenue: 0.02, network: "Net", unit: "video", placement: "" }];
  // "FailedToDisplay" doesn't contain "Displayed", so that row expects no impression.
  expect(trackAdRevenue.mock.calls).toEqual(names.includes("Displayed") ? [impression] : []);
  // The next video has loaded.
  await wait(11 * second);
  expect(await ads.isRewardVideoLoaded()).toBe(true);
});

test.each([
  { shown: true, end: ["OnRewardedAdHiddenEvent"] },
  { shown: true, end: ["OnRewardedAdHiddenEvent", "pointerdown"] },
  { shown: true, end: ["pointerdown", "OnRewardedAdHiddenEvent"] },
  { shown: true, end: ["pointerdown"] },
  { shown: false, end: ["pointerdown"] },
])("a reward right after the end counts, whatever reports the end: %o", async ({ shown, end }) => {
  const { ads, page, start, wait } = setUp();
  await start();
  // Without the display event, the touch is reported as a failed display, and the reward must
  // count even then.
  page.answers.showRewardedAd = () => shown && page.fire("OnRewardedAdDisplayedEvent");
  const watch = ads.watchRewardAdV2("endless_revive");
  await wait(11 * second);
  for (const event of end) page.fire(event);
  // Shorter than the 300 ms for which a rewarded unit holds back its end, so the reward is
  // reported first.
  await wait(250, 50);
  page.fire("OnRewardedAdReceivedRewardEvent");
  expect(await watch).toBe(1);
  await wait(11 * second);
  expect(await ads.isRewardVideoLoaded()).toBe(true);
});

// The seconds are the time until the next request: 10 after a failure, and 70 if the unit's limit
// of 60 seconds for a load has to pass first. If the plugin throws, the unit never enters
// `loading`, so it accepts the next load.
test.each<[what: string, load: (page: PhoneStandIn) => void, seconds: number]>([
  ["fails", (page) => page.fire("OnRewardedAdLoadFailedEvent", { errorCode: "204" }), 10],
  ["throws", () => assert.fail("no plugin"), 10],
  ["never ends", () => {}, 70],
])("a video whose load %s is requested again", async (_, load, seconds) => {
  const { ads, page, start, wait } = setUp();
  const { loadRewardedAd } = page.answers;
  page.answers.loadRewardedAd = () => load(page);
  await start();
  // The first load has already been spoiled during `start`, so only the repeated one succeeds.
  page.answers.loadRewardedAd = loadRewardedAd;
  await wait((seconds - 2) * second);
  expect(await ads.isRewardVideoLoaded()).toBe(false);
  await wait(3 * second);
  expect(await ads.isRewardVideoLoaded()).toBe(true);
});

test.each<[what: string, spoil: (page: PhoneStandIn) => void, sdkKey?: string]>([
  ["without a key", () => {}, ""],
  ["without its plugin", (page) => Object.assign(page, { applovin: undefined })],
  ["that never answers", (page) => Object.assign(page.answers, { initialize: () => {} })],
])("a service %s doesn't start, and blocks nobody", async (_, spoil, sdkKey) => {
  // A row without a key passes `undefined`, for which `setUp` uses its default "key". Only the
  // empty string tests a missing one.
  const { ads, page, wait } = setUp({ sdkKey });
  spoil(page);
  const isStarted = ads.init();
  // Longer than the 30 seconds that the mediation gets to answer `initialize`.
  await wait(32 * second);
  expect(await isStarted).toBe(false);
});

// The second row agrees to the purposes 1 and 7 but not to 3 and 4, so the form counts as answered
// while the ads aren't personalised. The third lacks even the first purpose, so the status is 1
// again.
test.each([
  { purposes: "1111111111", answer: 3, isPersonal: true },
  { purposes: "1000001000", answer: 3, isPersonal: false },
  { purposes: "0000000000", answer: 1, isPersonal: false },
])(
  "the service receives nothing before the player has answered with $purposes",
  async ({ purposes, answer, isPersonal }) => {
    const { ads, page, start, wait } = setUp({ purposes });
    page.truth = 1;
    expect(await start()).toBe(false);
    expect(await ads.watchRewardAdV2("endless_revive")).toBe(-1);
    // The log is still empty, so neither the form nor the mediation has been touched by the failed
    // start.
    expect(page.calls).toEqual([]);
    expect(await ads.requestGdpr()).toBe(answer);
    await wait(4 * second);
    expect(page.calls.slice(0, 2)).toEqual(["form", `setHasUserConsent ${isPersonal}`]);
    expect(await ads.isRewardVideoLoaded()).toBe(true);
    // A later answer to the app's own notice doesn't replace the form's.
    await ads.afterAcceptPrivacy();
    // `afterAcceptPrivacy` sends the stored purposes again, so the same value may appear twice,
    // but never the opposite one.
    expect(page.calls).not.toContain(`setHasUserConsent ${!isPersonal}`);
  },
);

test.each([
  { purposes: "", isPersonal: true },
  { purposes: "0000000000", isPersonal: false },
])(
  "the app's own notice counts if the form wasn't answered at an earlier start, as with '$purposes'",
  async ({ purposes, isPersonal }) => {
    const { ads, page } = setUp({ purposes });
    expect(await ads.checkConsentDialogStatus()).toBe(0);
    await ads.afterAcceptPrivacy();
    // The call works without a start, as it needs only the plugins. With no stored purposes the
    // notice gives `true`, while stored refusals give `false`.
    expect(page.calls).toEqual([`setHasUserConsent ${isPersonal}`]);
  },
);

// A form that isn't ready within 10 seconds gives -200. A rejected load gets there another way:
// the error passes through the bridge and becomes -200 above it. A form that is open but never
// reports its end keeps the status 1.
test.each<[what: string, spoil: (page: PhoneStandIn) => void, answer: number]>([
  ["isn't needed", (page) => Object.assign(page, { truth: 2 }), 2],
  ["is never described", ({ consent }) => Object.assign(consent, { requestInfoUpdate: never }), -200],
  ["never loads", ({ consent }) => Object.assign(consent, { loadForm: never }), -200],
  [
    "can't load",
    ({ consent }) => Object.assign(consent, { loadForm: () => Promise.reject("no form") }),
    -200,
  ],
  [
    "never reports its end",
    ({ consent }) => Object.assign(consent, { loadForm: async () => ({ show: never }) }),
    1,
  ],
])("a consent form that %s doesn't block the player", async (_, spoil, answer) => {
  const { ads, page, wait } = setUp();
  page.truth = 1;
  spoil(page);
  const status = ads.requestGdpr();
  // Exceeds the limit of 10 seconds for preparing the form. The touch that follows then ends the
  // wait for an open one.
  await wait(11 * second);
  page.fire("pointerdown");
  expect(await status).toBe(answer);
});

test("testers choose the form's region, and delete their answer", async () => {
  const { ads, page } = setUp();
  const requests: unknown[] = [];
  // Only records the request, so the status stays 0 and no form is loaded.
  page.consent.requestInfoUpdate = async (request) => requests.push(request);
  await ads.requestGdpr({ testDeviceId: "" });
  await ads.requestGdpr({ debugGeography: 1, testDeviceId: "A1" });
  expect(requests).toEqual([{}, { debugGeography: 1, testDeviceIds: ["A1"] }]);
  expect([await ads.resetGdpr(), page.status]).toEqual([true, 0]);
});

test("two pages share the plugin's banner, and each appearance is counted once", async () => {
  const { ads, page, start, wait, events, trackAdRevenue } = setUp();
  await start();
  // Drops the calls made by the start, so that the expected list begins with the banner.
  page.calls.length = 0;
  const isInFront = observable.box(true);
  const removeFirst = ads.addBanner("endless_game", () => isInFront.get());
  await wait(second);
  runInAction(() => isInFront.set(false));
  const removeSecond = ads.addBanner("daily_game", () => true);
  await wait(second);
  // A new ad in the same place.
  page.fire("OnBannerAdLoadedEvent", { revenue: 0.002 });
  await wait(second);
  removeSecond();
  runInAction(() => isInFront.set(true));
  await wait(second);
  removeFirst();
  await wait(second);
  const [create, show, hide, destroy] = ["create", "show", "hide", "destroy"].map(
    (call) => `${call}Banner strip`,
  );
  // The first page shows and hides, then the second, then the first again. The banner is created
  // once and destroyed only when the last page has removed it.
  expect(page.calls).toEqual([`${create} bottom_center`, show, hide, show, hide, show, hide, destroy]);
  // Three appearances give only two impressions, since there were two ads: the one loaded at first
  // with 0.001, and the later one with 0.002.
  expect(events.filter((event) => event === "bads_imp")).toHaveLength(2);
  expect(trackAdRevenue.mock.calls.map(([, { revenue }]) => revenue)).toEqual([0.001, 0.002]);
});
