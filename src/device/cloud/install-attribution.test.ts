/*
 * Runs `InstallAttribution` behind the consent gate with the real JavaScript of the Adjust plugin,
 * and records what would go to the phone's native side. The test walks through consent, start,
 * partner options and refusal, waiting after each step until its records have arrived, and finally
 * compares the whole sequence.
 */
import { createRequire } from "node:module";
import { expect, test, vi } from "vitest";
import { failTest } from "../../../tests/support/preferences-on";
import type { AttributionService } from "./cloud-services";
import { ConsentGatedService } from "./consent-gated-service";
import { type AttributionPlugin, InstallAttribution } from "./install-attribution";

/**
 * The plugin's scripts are loaded with `require`, which an ES module has to create for itself.
 */
const load = createRequire(import.meta.url);

/** The plugin's own code, running on a phone that records the calls. */
function installed() {
  const sent: unknown[] = [];
  // Stands in for Cordova's bridge. It never calls back, so nothing under test may depend on an
  // answer from the phone.
  const exec = (
    _done: unknown,
    _failed: unknown,
    _plugin: string,
    action: string,
    [data, value]: string[],
  ) => {
    // Arguments come either as a JSON array in one string, whose first element is the record, or
    // as plain strings. "enable" has no arguments, so `data` is undefined and the record, too.
    const [record] = data?.startsWith("[") ? JSON.parse(data) : [data];
    // Leaves out fields that are null or empty, so the expectations list only what was set.
    const given = Object.entries(record ?? {}).filter(([, field]) => field !== null && field !== "");
    // An object is recorded by its remaining fields, plain arguments as a list: "user_pseudo_id"
    // and "7" become `["user_pseudo_id", "7"]`, and "enable" gets `[]`.
    sent.push([
      action,
      typeof record === "object" ? Object.fromEntries(given) : [data, value].filter(Boolean),
    ]);
  };
  // Has to be in place before the plugin's functions are called, since they reach the phone
  // through this global.
  vi.stubGlobal("cordova", { exec });
  vi.spyOn(console, "log").mockReturnValue();
  const plugin = {
    Adjust: load("com.adjust.sdk/www/adjust.js"),
    AdjustConfig: load("com.adjust.sdk/www/adjust_config.js"),
    AdjustEvent: load("com.adjust.sdk/www/adjust_event.js"),
    AdjustAdRevenue: load("com.adjust.sdk/www/adjust_ad_revenue.js"),
    AdjustThirdPartySharing: load("com.adjust.sdk/www/adjust_third_party_sharing.js"),
  } satisfies AttributionPlugin;
  return {
    sent,
    service: new ConsentGatedService<AttributionService>(
      async () => new InstallAttribution(plugin),
      failTest,
    ),
  };
}

test("events from before the player's consent reach the attribution, too, once it has started", async () => {
  const { sent, service } = installed();
  const { front } = service;
  front.trackEvent("abc123");
  front.trackAdRevenue("applovin_max_sdk", { revenue: 0.01, network: "n", unit: "u", placement: "p" });
  service.allow(true);
  // Consent alone lets only "enable" through; the event and the ad revenue still wait for `start`.
  await vi.waitFor(() => expect(sent).toEqual([["enable", []]]));
  front.start("abcdefghijkl", "123456789012345", { user_pseudo_id: "7" });
  // Five records: "enable", the session parameter, the start of the SDK and the two calls that
  // waited.
  await vi.waitFor(() => expect(sent).toHaveLength(5));
  front.sharePartnerOptions("google_dma", { eea: "1", ad_user_data: "0" });
  await vi.waitFor(() => expect(sent).toHaveLength(6));
  service.allow(false);
  await vi.waitFor(() => expect(sent).toHaveLength(7));
  // `toMatchObject` tolerates further fields that the plugin adds to a record, but the number and
  // order of the records must match. The parameter has to precede "initSdk", and the events follow
  // it. Partner options are flattened into triples of partner, key and value, so two options make
  // six entries.
  expect(sent).toMatchObject([
    ["enable", []],
    ["addGlobalCallbackParameter", ["user_pseudo_id", "7"]],
    ["initSdk", { appToken: "abcdefghijkl", environment: "production", fbAppId: "123456789012345" }],
    ["trackEvent", { eventToken: "abc123" }],
    [
      "trackAdRevenue",
      {
        source: "applovin_max_sdk",
        revenue: 0.01,
        currency: "USD",
        adRevenueNetwork: "n",
        adRevenueUnit: "u",
        adRevenuePlacement: "p",
      },
    ],
    [
      "trackThirdPartySharing",
      { granularOptions: ["google_dma", "eea", "1", "google_dma", "ad_user_data", "0"] },
    ],
    ["disable", []],
  ]);
});
