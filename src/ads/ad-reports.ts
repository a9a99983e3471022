/*
 * Turns the reports on one ad into analytics events, whose names begin with a prefix for the ad's
 * kind. The owner calls `load` as a load begins and passes each later report to `follow`. It has
 * to set `scene` before a show, because impressions, clicks, rewards and closes carry it. The
 * start of a timed load is kept here until the ad has loaded.
 */
import type { Clock } from "../base/clock";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { Log } from "../reporting/log";
import { adItemName } from "./ad-item-name";
import type { AdKind, AdReport } from "./ads-bridge";

export interface ReportServices {
  readonly clock: Clock;
  readonly analytics: Pick<AnalyticsUtil, "logEventEx" | "logAdImpression" | "logAdClick">;
}

const names = {
  rewarded: { prefix: "rads", type: "rewarded_video" },
  interstitial: { prefix: "iads", type: "interstitial" },
  banner: { prefix: "bads", type: "banner" },
};

/** Sends one ad's events to analytics. */
export class AdReports {
  /** The placement of the current show. */
  scene = "";
  private loadStartAt = 0;
  private readonly itemName: string;

  constructor(
    private readonly kind: AdKind,
    private readonly services: ReportServices,
  ) {
    this.itemName = adItemName(kind);
  }

  /** Only scheduled loads are timed. */
  load({ isTimed }: { isTimed: boolean }): void {
    if (isTimed) this.loadStartAt = this.services.clock.now();
    this.log("load");
  }

  follow({ event, errorCode = 0 }: AdReport): void {
    const { analytics, clock } = this.services;
    const { prefix, type } = names[this.kind];
    Log.v(`Ads ${this.kind} ad event => ${event} errorCode:${errorCode}`, "Ads");
    switch (event) {
      case "onAdLoaded":
        // With a start of 0 no timed load is pending and nothing is sent. A rewarded ad whose
        // timed load began at 5000 and ended at 7500 sends "rads_loaded" with the value 2500.
        if (this.loadStartAt > 0) this.log("loaded", { value: clock.now() - this.loadStartAt });
        this.loadStartAt = 0;
        break;
      case "onAdLoadFailed":
      case "onAdDisplayFailed":
        this.log("failed", { parameters: { error_code: errorCode } });
        break;
      case "onAdDisplayed":
        analytics.logAdImpression(`${prefix}_imp`, type, this.itemName, this.scene);
        break;
      case "onAdClicked":
        analytics.logAdClick(`${prefix}_clk`, type, this.itemName, this.scene);
        break;
      case "onUserRewarded":
        this.log("rewarded", { itemCategory: this.scene });
        break;
      case "onAdHidden":
        // Hiding a banner sends no event.
        if (this.kind !== "banner") this.log("close", { itemCategory: this.scene });
    }
  }

  private log(what: string, details: Parameters<AnalyticsUtil["logEventEx"]>[1] = {}): void {
    const name = `${names[this.kind].prefix}_${what}`;
    this.services.analytics.logEventEx(name, { itemName: this.itemName, ...details });
  }
}
