import { action, observable } from "mobx";
import type { Cancel, Clock } from "../base/clock";
import type { TimerUtil } from "../base/timer-util";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { Log } from "../reporting/log";
import { adItemName } from "./ad-item-name";
import { newAdUnit } from "./ad-unit";
import { type AdEvent, type AdReport, type AdsBridge, adState } from "./ads-bridge";
import { AdsReload } from "./ads-reload";

export interface AdServices {
  readonly clock: Clock;
  readonly timers: Pick<TimerUtil, "delayed">;
  readonly analytics: Pick<AnalyticsUtil, "logEventEx" | "logAdImpression" | "logAdClick">;
}

const looks = {
  rewarded: { prefix: "rads", type: "rewarded_video" },
  interstitial: { prefix: "iads", type: "interstitial" },
};

/** The run's rewarded video, or its interstitial: shown on demand and otherwise kept loaded. */
export class FullScreenAd {
  /** By what the service has reported. `isReady` asks it. */
  @observable accessor isLoaded = false;
  /** When the last one was closed; 0 before that. */
  hiddenAt = 0;
  private scene = "";
  private loadStartAt = 0;
  private readonly reload: AdsReload;
  private readonly unit;
  private readonly itemName: string;

  constructor(
    private readonly kind: keyof typeof looks,
    private readonly bridge: AdsBridge,
    private readonly services: AdServices,
  ) {
    this.unit = newAdUnit(kind);
    this.itemName = adItemName(kind);
    this.reload = new AdsReload(services.timers, () => void this.load());
    this.listen((report) => this.follow(report));
  }

  listen(onReport: (report: AdReport) => void): Cancel {
    const { id, kind } = this.unit;
    return this.bridge.listen((report) => {
      if (report.id === id && report.kind === kind) onReport(report);
    });
  }

  async isReady(): Promise<boolean> {
    return (await this.state()) === adState.loaded;
  }

  async load(): Promise<void> {
    this.loadStartAt = this.services.clock.now();
    const state = await this.state();
    const isUnderWay = state === adState.loaded || state === adState.loading;
    if (!(await this.loadOnce()) && !isUnderWay) this.reload.onFail();
  }

  /** One more try beside those that are planned. */
  async loadOnce(): Promise<boolean> {
    this.log("load");
    return await this.bridge.load(this.unit).catch(() => false);
  }

  /** Answers whether the ad will be shown. `scene` is its placement. */
  async show(scene: string): Promise<boolean> {
    this.scene = scene;
    const isAccepted = await this.bridge.show(this.unit).catch(() => false);
    if (!isAccepted) this.reload.onFail();
    return isAccepted;
  }

  private state(): Promise<number> {
    return this.bridge.getAdState(this.unit).catch(() => 2);
  }

  private follow({ event, errorCode = 0 }: AdReport): void {
    Log.v(`Ads ${this.kind} ad event => ${event} errorCode:${errorCode}`, "Ads");
    this.reactions[event]?.(errorCode);
  }

  private readonly reactions: Partial<Record<AdEvent, (errorCode: number) => void>> = {
    onAdLoaded: () => {
      if (this.loadStartAt > 0) this.log("loaded", { value: this.services.clock.now() - this.loadStartAt });
      this.loadStartAt = 0;
      this.setLoaded(true);
      this.reload.onSuccess();
    },
    onAdLoadFailed: (errorCode) => this.fail(errorCode),
    onAdDisplayFailed: (errorCode) => this.fail(errorCode),
    onAdDisplayed: () => {
      const { prefix, type } = looks[this.kind];
      this.services.analytics.logAdImpression(`${prefix}_imp`, type, this.itemName, this.scene);
    },
    onAdClicked: () => {
      const { prefix, type } = looks[this.kind];
      this.services.analytics.logAdClick(`${prefix}_clk`, type, this.itemName, this.scene);
    },
    onUserRewarded: () => this.log("rewarded", { itemCategory: this.scene }),
    onAdHidden: () => {
      this.hiddenAt = this.services.clock.now();
      this.log("close", { itemCategory: this.scene });
      this.setLoaded(false);
      void this.load();
    },
  };

  private fail(errorCode: number): void {
    this.log("failed", { parameters: { error_code: errorCode } });
    this.setLoaded(false);
    this.reload.onFail();
  }

  private log(what: string, details: Parameters<AnalyticsUtil["logEventEx"]>[1] = {}): void {
    const name = `${looks[this.kind].prefix}_${what}`;
    this.services.analytics.logEventEx(name, { itemName: this.itemName, ...details });
  }

  @action private setLoaded(isLoaded: boolean): void {
    this.isLoaded = isLoaded;
  }
}
