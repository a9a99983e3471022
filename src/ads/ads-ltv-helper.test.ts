/*
 * Checks the sums and thresholds of `AdsLtvHelper` and the day count of `getKeywordLt`, on a clock
 * that the tests move by hand. `setUp` puts the helper on a real `AnalyticsUtil` over a fake
 * service, which records the name and value of each event. The revenues are exact in binary, so
 * their sums can be compared without rounding.
 */
import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { preferencesOn } from "../../tests/support/preferences-on";
import { day } from "../base/clock";
import { type ConfigRecord, parseConfig } from "../config/config-record";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { AnalyticsService } from "../device/cloud/cloud-services";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { preferenceKeys } from "../storage/preference-keys";
import { getKeywordLt } from "./ads-keywords";
import { AdsLtvHelper } from "./ads-ltv-helper";

function setUp(threshold = "") {
  const clock = new ManualClock(10 * day);
  const preferences = preferencesOn(undefined, clock);
  const events: [string, unknown][] = [];
  const reportError = vi.fn();
  const trackAdRevenue = vi.fn();
  const logEvent = (name: string, { value }: Record<string, unknown>) => void events.push([name, value]);
  const helper = new AdsLtvHelper({
    preferences,
    analytics: new AnalyticsUtil({ analytics: { logEvent } as unknown as AnalyticsService }),
    remoteConfig: {
      // Answers each config from the same JSON, so thresholds and impression reports are both
      // enabled.
      read: ({ schema }: ConfigRecord<unknown>) =>
        parseConfig(schema, JSON.stringify({ enable: true, threshold })),
    } as RemoteConfigUtils,
    attribution: { trackAdRevenue },
    clock,
    reportError,
  });
  const report = async (...revenues: number[]) => {
    // Each call returns only its own events, while the stored sums carry over from call to call.
    events.length = 0;
    for (const publisher_revenue of revenues) await helper.report(JSON.stringify({ publisher_revenue }));
    return events.filter(([name]) => name !== "ad_impression" && name !== "tch_ad_rev_roas_001");
  };
  return { clock, preferences, helper, report, reportError, trackAdRevenue };
}

test("small sums are reported once they have added up, and the day's sum as it passes each threshold", async () => {
  const { preferences, report, reportError } = setUp("0.1,0.15,0.2,0.9,1.2");
  // The day's sum goes 0.0625, 0.125, 0.1875: the second ad passes 0.1 and the third 0.15.
  expect(await report(0.0625, 0.0625, 0.0625)).toEqual([
    ["tch_ad_rev_top40", 0.125],
    ["tch_ad_rev_top30", 0.1875],
  ]);
  expect(await report(0.0625)).toEqual([
    ["tch_ad_rev_top20", 0.25],
    ["tch_ad_rev_roas_020", 0.25],
  ]);
  // A revenue of 1 is implausible and stays out of the totals, but the day's sum still rises from
  // 0.25 to 1.25, past both 0.9 and 1.2.
  expect(await report(1)).toEqual([
    ["tch_ad_rev_value_abnormal", 1],
    ["tch_ad_rev_top10", 1.25],
    ["tch_ad_rev_top5", 1.25],
  ]);
  expect(reportError).toHaveBeenCalledTimes(1);
  // One such ad is below 0.01, but two make 0.015625, which empties the smaller total and stays in
  // the larger one.
  expect(await report(0.0078125, 0.0078125)).toEqual([]);
  expect(await preferences.read(preferenceKeys.adTotalRevenue001)).toBe(0);
  expect(await preferences.read(preferenceKeys.adTotalRevenue020)).toBe(0.015625);
  expect(await preferences.read(preferenceKeys.adPreviousLtv)).toBe(1.265625);
});

test("the next day starts at zero, and invalid values are ignored", async () => {
  const { clock, preferences, helper, report, reportError, trackAdRevenue } = setUp("0.1,many");
  // One part that isn't a number discards the whole list, which is reported on construction.
  expect(reportError).toHaveBeenCalledTimes(1);
  await report(0.125);
  clock.wind(day);
  // Only the day's sum starts again. The larger total keeps yesterday's 0.125 and reaches 0.25.
  expect(await report(0.125, -1)).toEqual([["tch_ad_rev_roas_020", 0.25]]);
  expect(await preferences.read(preferenceKeys.adPreviousLtv)).toBe(0.125);
  expect(trackAdRevenue).toHaveBeenCalledTimes(2);
  await helper.report("no JSON");
  expect(reportError).toHaveBeenCalledTimes(2);
});

test("ads are chosen by how many days the player has come back", async () => {
  const { clock, preferences } = setUp();
  const answers: number[] = [];
  for (let date = 0; date < 9; date++) {
    answers.push(await getKeywordLt(preferences, clock));
    clock.wind(day);
  }
  // Seven days after the first one is no step of the list, so it is rounded up to 14.
  expect(answers).toEqual([0, 1, 2, 3, 4, 5, 6, 14, 14]);
  await preferences.write(preferenceKeys.ltDays, 181);
  expect(await getKeywordLt(preferences, clock)).toBe(180);
});
