/*
 * Runs the phone services against fake plugins that note their calls in one shared array, and
 * compares that array with the expected calls in order. The fakes are registered once for the
 * whole module, and each test then imports its service dynamically; a static import would be
 * evaluated before the registration. The array is emptied after each test, so no test sees
 * another's calls.
 */
import { afterEach, expect, test, vi } from "vitest";
import { phoneWith } from "../../../tests/support/phone-with";

const calls: unknown[] = [];
/** A plugin's method that records its call. */
const noted =
  (name: string, answer = {}) =>
  (options: object) => {
    // A call with options is noted as a pair, such as ["setEnabled", { enabled: true }], and one
    // with none or an empty object as the bare name, such as "fetchAndActivate".
    calls.push(Object.keys(options ?? {}).length > 0 ? [name, options] : name);
    return answer;
  };

phoneWith("android", {
  FirebaseAnalytics: {
    setEnabled: noted("setEnabled"),
    setConsent: noted("setConsent"),
    logEvent: noted("logEvent"),
    // Never settles, so that the analytics test can show that the service stops waiting by itself.
    getAppInstanceId: () => new Promise(() => {}),
  },
  FirebaseRemoteConfig: {
    setSettings: noted("setSettings"),
    fetchAndActivate: noted("fetchAndActivate"),
    // One value from each of two sources: the test expects `price`, with source 2, to be kept and
    // `built_in`, with source 1, to be dropped.
    getAll: () => ({ values: { price: { value: "12", source: 2 }, built_in: { value: "1", source: 1 } } }),
  },
  FacebookAnalytics: {
    initAppEvents: noted("initAppEvents"),
    enableAdvertiserTracking: noted("enableAdvertiserTracking"),
    disableAdvertiserTracking: noted("disableAdvertiserTracking"),
    logEvent: noted("logEvent"),
    logPurchase: noted("logPurchase"),
  },
});

afterEach(() => {
  // Empties the array in place, as the fakes hold on to this very array.
  calls.length = 0;
  vi.useRealTimers();
});

test("analytics on a phone starts and stops with the player's consent, and never blocks the caller", async () => {
  const { FirebaseAnalyticsService } = await import("./firebase-analytics");
  const analytics = new FirebaseAnalyticsService();
  await analytics.allow(true);
  await analytics.logEvent("level_start", { level: 3 });
  await analytics.setConsents({ ad_storage: true, ad_user_data: false });
  await analytics.allow(false);
  expect(calls).toEqual([
    ["setEnabled", { enabled: true }],
    ["logEvent", { name: "level_start", params: { level: 3 } }],
    ["setConsent", { type: "AD_STORAGE", status: "GRANTED" }],
    ["setConsent", { type: "AD_USER_DATA", status: "DENIED" }],
    ["setEnabled", { enabled: false }],
  ]);
  // Faked before the id is requested, so that a timer started by that request runs on the fake
  // clock. Ten seconds then pass without real waiting.
  vi.useFakeTimers();
  const id = analytics.getAppInstanceId();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await id).toBe("");
});

test("only remote values are taken from the remote configuration, not defaults", async () => {
  const { FirebaseConfigSource } = await import("./firebase-config");
  const source = new FirebaseConfigSource();
  await source.allow(true);
  expect(await source.fetch(15_000)).toEqual({ price: "12" });
  // The service takes 15,000 milliseconds, but the plugin is given 15 seconds.
  expect(calls).toEqual([
    ["setSettings", { fetchTimeoutInSeconds: 15, minimumFetchIntervalInSeconds: 0 }],
    "fetchAndActivate",
  ]);
});

test("the social network receives events with their sums, and purchases", async () => {
  const { SocialNetwork } = await import("./social-network");
  const social = new SocialNetwork();
  await social.allow(true);
  await social.logEvent("fb_mobile_spent_credits", { fb_content_type: "prop" }, 60);
  await social.logPurchase(0.2, "USD", { ad_platform: "MAX" });
  await social.allow(false);
  // Advertiser tracking is set before the events are initialised. Withdrawing consent only
  // disables tracking and doesn't initialise again.
  expect(calls).toEqual([
    "enableAdvertiserTracking",
    "initAppEvents",
    ["logEvent", { event: "fb_mobile_spent_credits", params: { fb_content_type: "prop" }, valueToSum: 60 }],
    ["logPurchase", { amount: 0.2, currency: "USD", params: { ad_platform: "MAX" } }],
    "disableAdvertiserTracking",
  ]);
});
