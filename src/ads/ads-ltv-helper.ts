/*
 * Parses the JSON report on an ad that was shown, and passes its revenue on in three ways. Two
 * running totals are sent and emptied when they reach 0.01 and 0.2. The day's sum sends an event
 * as it passes each configured threshold. The attribution service, if there is one, gets each
 * positive revenue by itself. The sums are kept in the preferences, not in this object, but the
 * thresholds are read once, on construction.
 */
import { type InferOutput, nullish, number, object, parse, string } from "valibot";
import { DateTimeUtils } from "../base/calendar";
import type { Clock } from "../base/clock";
import { parseObject } from "../base/parse-object";
import type { ReportError } from "../base/report-error";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { AttributionService } from "../device/cloud/cloud-services";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { AROImpressionConfig, TaichiConfig } from "./ads-configs";

const text = nullish(string(), "");

/**
 * A missing or null revenue becomes -1, which makes `report` ignore the ad. Other missing fields
 * get a default and don't stop it.
 */
const impressionSchema = object({
  ad_platform: nullish(string(), "MAX"),
  adunit_id: text,
  adunit_name: text,
  adunit_format: text,
  currency: text,
  country: text,
  publisher_revenue: nullish(number(), -1),
  network_name: text,
  network_placement_id: text,
  precision: text,
});

type ImpressionData = InferOutput<typeof impressionSchema>;

/** In dollars: no single ad earns this much. */
const implausible = 1;

/**
 * Matched by position with the configured numbers, the first number belonging to the first event.
 * With fewer numbers the last events are never sent, and a sixth number has no effect.
 */
const thresholdEvents = [
  "tch_ad_rev_top40",
  "tch_ad_rev_top30",
  "tch_ad_rev_top20",
  "tch_ad_rev_top10",
  "tch_ad_rev_top5",
];

export interface RevenueServices {
  readonly preferences: Pick<SharedPreferenceHelper, "update">;
  readonly remoteConfig: Pick<RemoteConfigUtils, "read">;
  readonly analytics: Pick<
    AnalyticsUtil,
    "logAdImpressionARO" | "logAdLtv" | "logEvent" | "logFacebookPurchase" | "logTch001" | "logTch020"
  >;
  readonly attribution: Pick<AttributionService, "trackAdRevenue"> | undefined;
  readonly clock: Clock;
  readonly reportError: ReportError;
}

/** Reports ad revenue to the outside services. Small sums are added up first. */
export class AdsLtvHelper {
  private readonly thresholds: readonly number[];

  constructor(private readonly services: RevenueServices) {
    this.thresholds = this.readThresholds();
  }

  /** `payload` is the ads service's report on one ad that was shown. */
  async report(payload: string): Promise<void> {
    try {
      const impression = parse(impressionSchema, parseObject(payload));
      const { publisher_revenue: revenue } = impression;
      // Zero passes: such an ad can still be logged as an impression, but isn't sent to the
      // attribution service.
      if (revenue < 0) return;
      // If either part fails, the attribution service isn't told, and the error is reported below
      // rather than thrown to the caller.
      await Promise.all([this.addToTotals(impression, payload), this.addToDay(revenue)]);
      if (revenue > 0) {
        this.services.attribution?.trackAdRevenue("applovin_max_sdk", {
          revenue,
          network: impression.network_name,
          unit: impression.adunit_id,
          placement: impression.network_placement_id,
        });
      }
    } catch (error) {
      this.services.reportError(error, "ad revenue");
    }
  }

  private async addToTotals(impression: ImpressionData, payload: string): Promise<void> {
    const { analytics, remoteConfig, reportError } = this.services;
    const { ad_platform, currency, publisher_revenue: value } = impression;
    const source = {
      ad_platform,
      ad_source: impression.network_name,
      ad_format: impression.adunit_format,
      ad_unit_name: impression.adunit_name,
      currency,
      value,
    };
    if (remoteConfig.read(AROImpressionConfig).enable) analytics.logAdImpressionARO(source);
    // Returning here keeps the value out of both totals, and so out of the purchases reported from
    // them. `addToDay` runs separately and still counts it.
    if (value >= implausible) {
      const { country, precision } = impression;
      analytics.logEvent("tch_ad_rev_value_abnormal", { ...source, country, precision });
      reportError(new Error(`AbnormalRevenueException{payload: ${payload}}`));
      return;
    }
    await this.addTo(preferenceKeys.adTotalRevenue001, value, 0.01, (total) =>
      analytics.logTch001(total, ad_platform, currency),
    );
    await this.addTo(preferenceKeys.adTotalRevenue020, value, 0.2, (total) => {
      analytics.logTch020(total, ad_platform, currency);
      analytics.logFacebookPurchase(total, "MAX", "MAX", currency);
    });
  }

  /** Adds to a total, which is reported and reset once it is large enough. */
  private async addTo(
    key: typeof preferenceKeys.adTotalRevenue001,
    value: number,
    enough: number,
    report: (total: number) => void,
  ): Promise<void> {
    let total = 0;
    // What is stored may be 0, so `total` keeps the sum for the report. With a limit of 0.2, a
    // stored 0.1875 and a new 0.0625 report 0.25 and store 0; nothing above the limit is carried
    // over.
    await this.services.preferences.update(key, (before) => {
      total = before + value;
      return total < enough ? total : 0;
    });
    if (total >= enough) report(total);
  }

  private async addToDay(value: number): Promise<void> {
    const { preferences, analytics, clock } = this.services;
    const today = DateTimeUtils.yyyyMMddNum(clock.now());
    let isNewDay = false;
    let before = 0;
    // This callback has to run before the one of the next update, which reads `isNewDay` to decide
    // whether the sum starts at zero.
    void preferences.update(preferenceKeys.adPreviousLtvDate, (date) => {
      isNewDay = date !== today;
      return today;
    });
    const sum = await preferences.update(preferenceKeys.adPreviousLtv, (previous) => {
      before = isNewDay ? 0 : previous;
      return before + value;
    });
    for (const [index, event] of thresholdEvents.entries()) {
      const threshold = this.thresholds[index];
      // Only the ad that lifts the sum from below a threshold to it or beyond sends the event, so
      // later ads of the day don't repeat it. One ad can pass several: from 0.0625 to 0.1875 it
      // passes 0.1 and 0.15, and both events carry 0.1875.
      if (threshold !== undefined && before < threshold && threshold <= sum) analytics.logAdLtv(event, sum);
    }
  }

  private readThresholds(): readonly number[] {
    const { enable, threshold } = this.services.remoteConfig.read(TaichiConfig);
    if (!enable || !threshold) return [];
    // An empty part, as after a trailing comma, becomes 0. That counts as a number but is never
    // passed, since no day's sum begins below zero.
    const thresholds = threshold.split(",").map(Number);
    if (thresholds.every(Number.isFinite)) return thresholds;
    this.services.reportError(new Error(`Not numbers: ${threshold}`), "set thresholds error!");
    return [];
  }
}
