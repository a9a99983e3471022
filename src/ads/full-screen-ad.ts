/*
 * Keeps one full-screen ad available. A load is requested, the service's events come back through
 * `follow`, and they update `isLoaded`, reset or schedule the retries and, once the ad has closed,
 * start the next load. Failed loads and shows go to the same `AdsReload`, which lets only one
 * retry wait at a time. If a call to the service rejects, a plain result replaces the error.
 */
import { action, observable } from "mobx";
import type { Cancel } from "../base/clock";
import type { TimerUtil } from "../base/timer-util";
import { AdReports, type ReportServices } from "./ad-reports";
import { newAdUnit } from "./ad-unit";
import { type AdReport, type AdsBridge, adState } from "./ads-bridge";
import { AdsReload } from "./ads-reload";

export interface AdServices extends ReportServices {
  readonly timers: Pick<TimerUtil, "delayed">;
}

/** The app's one rewarded video or interstitial: shown on demand and otherwise kept loaded. */
export class FullScreenAd {
  /** From the last report of the service. `isReady` asks it. */
  @observable accessor isLoaded = false;
  /** When the last one was closed; 0 if there was none. */
  hiddenAt = 0;
  private readonly unit;
  private readonly reports;
  private readonly reload;

  constructor(
    kind: "rewarded" | "interstitial",
    private readonly bridge: AdsBridge,
    private readonly services: AdServices,
  ) {
    this.unit = newAdUnit(kind);
    this.reports = new AdReports(kind, services);
    this.reload = new AdsReload(services.timers, () => void this.load());
    // Stays registered as long as the ad exists, since the returned `Cancel` is dropped.
    this.listen((report) => this.follow(report));
  }

  listen(onReport: (report: AdReport) => void): Cancel {
    return this.bridge.listen(this.unit, onReport);
  }

  async isReady(): Promise<boolean> {
    return (await this.state()) === adState.loaded;
  }

  async load(): Promise<void> {
    this.reports.load({ isTimed: true });
    // Asked before the new request, which could change it. A load refused because an ad is loaded
    // or on its way is no failure and needs no retry.
    const state = await this.state();
    const isUnderWay = state === adState.loaded || state === adState.loading;
    if (!(await this.askForLoad()) && !isUnderWay) this.reload.onFail();
  }

  /** An extra load besides the scheduled ones. */
  async loadOnce(): Promise<void> {
    this.reports.load({ isTimed: false });
    // A refusal is ignored here and doesn't lengthen the delays.
    await this.askForLoad();
  }

  /** Returns whether the ad will be shown. `scene` is its placement. */
  async show(scene: string): Promise<boolean> {
    this.reports.scene = scene;
    const isAccepted = await this.bridge.show(this.unit).catch(() => false);
    // If onAdDisplayFailed is reported as well, the pending retry keeps it from counting twice.
    if (!isAccepted) this.reload.onFail();
    return isAccepted;
  }

  private state(): Promise<number> {
    return this.bridge.getAdState(this.unit).catch(() => 2);
  }

  private askForLoad(): Promise<boolean> {
    return this.bridge.load(this.unit).catch(() => false);
  }

  private follow(report: AdReport): void {
    this.reports.follow(report);
    switch (report.event) {
      case "onAdLoaded":
        this.setLoaded(true);
        this.reload.onSuccess();
        break;
      case "onAdLoadFailed":
      case "onAdDisplayFailed":
        this.setLoaded(false);
        this.reload.onFail();
        break;
      case "onAdHidden":
        this.hiddenAt = this.services.clock.now();
        this.setLoaded(false);
        // Starts without a delay; `load` schedules a retry itself if the request is refused.
        void this.load();
    }
  }

  @action private setLoaded(isLoaded: boolean): void {
    this.isLoaded = isLoaded;
  }
}
