import { action, observableRef } from "mobx";
import { pause } from "../base/clock";
import type { ReportError } from "../base/report-error";
import { adSettings } from "../device/ad-settings";
import type { PlatformDataChannel } from "../device/platform-data-channel";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { Log } from "../reporting/log";
import { preferenceKeys } from "../storage/preference-keys";
import type { AdsBridge } from "./ads-bridge";
import { openAdsLoadingDialog, waitForAd } from "./ads-dialogs";
import { FullScreenAd } from "./full-screen-ad";
import { type GateServices, InterstitialGate, type NewUserChecker } from "./interstitial-gate";
import { interstitialOutcomes, videoOutcomes, WatchVideoAdsResult, watchAd } from "./watch-ad";

export interface AdsServices extends GateServices {
  readonly analytics: GateServices["analytics"] & Pick<AnalyticsUtil, "getAppInstanceId">;
  readonly tracking: Pick<PlatformDataChannel, "initFBAdvertiserTracking">;
  readonly reportError: ReportError;
}

/** In milliseconds, from the start to the first load. */
export interface StartDelays {
  readonly interDelay: number;
  readonly rewardDelay: number;
}

/** Keeps one video and one interstitial ready, and shows them. */
export class AdsManager {
  @observableRef accessor rewarded: FullScreenAd | undefined;
  private interstitial: FullScreenAd | undefined;
  private start: Promise<boolean> | undefined;
  private readonly gate: InterstitialGate;

  constructor(
    readonly bridge: AdsBridge,
    private readonly services: AdsServices,
  ) {
    this.gate = new InterstitialGate(() => this.interstitial, services);
  }

  /** Starts the service, and the two ads after their delays. One that failed to start can be started again. */
  async init(delays: StartDelays): Promise<boolean> {
    this.start ??= this.initialize(delays);
    const isStarted = await this.start;
    if (!isStarted) this.start = undefined;
    return isStarted;
  }

  async isRewardVideoLoaded(): Promise<boolean> {
    return (await this.rewarded?.isReady()) ?? false;
  }

  async watchRewardAd(scene: string): Promise<WatchVideoAdsResult> {
    if (await this.isRewardVideoLoaded()) return this.playVideo(scene);
    void this.rewarded?.loadOnce();
    const found = await waitForAd(
      this.services.clock,
      () => this.isRewardVideoLoaded(),
      async () => (await this.interstitial?.isReady()) ?? false,
    );
    if (found === "onRadLoaded") return this.playVideo(scene);
    if (found === "onIadLoaded") {
      return this.playInterstitial(() => this.gate.show(`fallback_${scene}`, { radFallback: true }));
    }
    return WatchVideoAdsResult.closed;
  }

  showInterstitial(scene: string): Promise<boolean> {
    return this.gate.show(scene);
  }

  /** Done when the interstitial has gone, or at once when there is none to see. */
  async watchInterstitial(scene: string, newUserChecker?: NewUserChecker): Promise<void> {
    if ((await this.gate.check(newUserChecker)) !== "success") return;
    await this.playInterstitial(async () => {
      // What the player has just achieved stays in sight for a moment.
      await pause(this.services.clock, 1000);
      return this.gate.show(scene, { newUserChecker });
    });
  }

  private async playVideo(scene: string): Promise<WatchVideoAdsResult> {
    const ad = this.rewarded;
    if (!ad) return WatchVideoAdsResult.failed;
    this.services.analytics.logEventEx("rads_scene_imp", { itemCategory: scene });
    const show = () => ad.show(scene);
    return watchAd(
      { ad, outcomes: videoOutcomes, show, openOverlay: openAdsLoadingDialog },
      this.services.clock,
    );
  }

  private async playInterstitial(show: () => Promise<boolean>): Promise<WatchVideoAdsResult> {
    const ad = this.interstitial;
    if (!ad) return WatchVideoAdsResult.failed;
    return watchAd(
      { ad, outcomes: interstitialOutcomes, show, openOverlay: openAdsLoadingDialog },
      this.services.clock,
    );
  }

  private async initialize({ interDelay, rewardDelay }: StartDelays): Promise<boolean> {
    const { tracking, analytics, preferences, timers, reportError } = this.services;
    try {
      await tracking.initFBAdvertiserTracking().catch((error) => reportError(error, "ads: tracking"));
      const isStarted = await this.bridge.initialize({
        debugMode: await preferences.read(preferenceKeys.debugEnable),
        userId: await analytics.getAppInstanceId().catch(() => ""),
        amazonAppId: adSettings.amazonAppId,
        storePage: adSettings.storePage,
      });
      Log.v(`Ads ADS INIT ${isStarted}`, "Ads");
      if (!isStarted) return false;
    } catch (error) {
      reportError(error, "error when AD Plugin init!!");
      return false;
    }
    timers.delayed(interDelay, () => {
      this.interstitial = new FullScreenAd("interstitial", this.bridge, this.services);
      void this.interstitial.load();
    });
    timers.delayed(
      rewardDelay,
      action(() => {
        this.rewarded = new FullScreenAd("rewarded", this.bridge, this.services);
        void this.rewarded.load();
      }),
    );
    return true;
  }
}
