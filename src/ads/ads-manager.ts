import { action, observable, observableRef, runInAction, when } from "mobx";
import { type Cancel, minute, pause } from "../base/clock";
import { GdprConfig } from "../config/records/app-configs";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { SettingStore } from "../config/setting-store";
import { adSettings } from "../device/ad-settings";
import type { PlatformDataChannel } from "../device/platform-data-channel";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import type { ConsentUtils } from "../reporting/consent-utils";
import { Log } from "../reporting/log";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { addBanner } from "./ads-banner";
import type { AdsBridge, ConsentTest } from "./ads-bridge";
import { openAdsLoadingDialog, waitForAd } from "./ads-dialogs";
import { adsKeywords } from "./ads-keywords";
import { AdsLtvHelper, type RevenueServices } from "./ads-ltv-helper";
import { FullScreenAd } from "./full-screen-ad";
import { interstitialOutcomes, type Outcomes, videoOutcomes, watchAd } from "./full-screen-watch";
import { type GateServices, InterstitialGate, type NewUserChecker } from "./interstitial-gate";
import { WatchVideoAdsResult } from "./watch-ad";

export interface AdsServices extends GateServices, RevenueServices {
  readonly preferences: SharedPreferenceHelper;
  readonly remoteConfig: RemoteConfigUtils;
  readonly settings: Pick<SettingStore, "noRewardAd">;
  readonly analytics: AnalyticsUtil;
  readonly tracking: Pick<PlatformDataChannel, "initFBAdvertiserTracking" | "getTrackingAuthorizationStatus">;
  readonly consents: Pick<ConsentUtils, "refreshConsents">;
}

export interface InterstitialOptions {
  readonly newUserChecker?: NewUserChecker;
  /** Tells analytics of a player who would have seen a loaded ad here, if one had been due. */
  readonly reportsWithheld?: boolean;
}

/** In milliseconds, from the start to the first load. */
export interface StartDelays {
  readonly interDelay: number;
  readonly rewardDelay: number;
}

/** In milliseconds, while the app is in the foreground. Some ads never report their end. */
const longest = { interstitial: minute, video: 5 * minute };
/** In milliseconds: analytics doesn't answer before the player's consent. */
const longestWaitForId = 1000;

/** The status on iOS while the player hasn't been asked about tracking. */
const notAsked = 0;

/** Keeps one video and one interstitial loaded, and shows them. */
export class AdsManager {
  @observableRef private accessor rewarded: FullScreenAd | undefined;
  @observable private accessor isStarted = false;
  private interstitial: FullScreenAd | undefined;
  private start: Promise<boolean> | undefined;
  private readonly gate: InterstitialGate;

  constructor(
    readonly bridge: AdsBridge,
    private readonly services: AdsServices,
  ) {
    this.gate = new InterstitialGate(() => this.interstitial, services);
  }

  /** Starts the service, and the two ads after their delays. After a failure, it can be called again. */
  async init(delays: StartDelays): Promise<boolean> {
    this.start ??= this.initialize(delays);
    const isStarted = await this.start;
    if (!isStarted) this.start = undefined;
    return isStarted;
  }

  async isRewardVideoLoaded(): Promise<boolean> {
    return !this.services.settings.noRewardAd && ((await this.rewarded?.isReady()) ?? false);
  }

  /** The same, but synchronous, from the last report of the service. */
  get isRewardVideoOnlyLoaded(): boolean {
    return !this.services.settings.noRewardAd && this.rewarded?.isLoaded === true;
  }

  async isInterstitialLoaded(): Promise<boolean> {
    return (await this.interstitial?.isReady()) ?? false;
  }

  async watchRewardAd(scene: string): Promise<WatchVideoAdsResult> {
    if (await this.isRewardVideoLoaded()) return this.playVideo(scene);
    // Before the consent request there are no ads to wait for.
    if (!this.isStarted && !(await this.mayStart())) return WatchVideoAdsResult.failed;
    void this.rewarded?.loadOnce();
    const found = await waitForAd(
      this.services.clock,
      () => this.isRewardVideoLoaded(),
      () => this.isInterstitialLoaded(),
    );
    if (found === "onRadLoaded") return this.playVideo(scene);
    if (found === "onIadLoaded") {
      const end = await this.playInterstitial(() =>
        this.gate.show(`fallback_${scene}`, { radFallback: true }),
      );
      return end === "overdue" ? WatchVideoAdsResult.rewarded : end;
    }
    return WatchVideoAdsResult.closed;
  }

  showInterstitial(scene: string): Promise<boolean> {
    return this.gate.show(scene);
  }

  /** Resolves when the interstitial has closed, or at once if there is none; to false if it never reported its end. */
  async watchInterstitial(
    scene: string,
    { newUserChecker, reportsWithheld }: InterstitialOptions = {},
  ): Promise<boolean> {
    if ((await this.gate.check(newUserChecker)) !== "success") {
      if (reportsWithheld && (await this.isInterstitialLoaded())) await this.gate.show(scene);
      return true;
    }
    const end = await this.playInterstitial(async () => {
      // First leave the player's success visible for a moment.
      await pause(this.services.clock, 1000);
      return this.gate.show(scene, { newUserChecker });
    });
    return end !== "overdue";
  }

  /** Adds the banner once the service has started, unless it was removed by then. */
  addBanner(scene: string, isWanted: () => boolean): Cancel {
    let remove: Cancel = () => {};
    const stopWaiting = when(
      () => this.isStarted,
      () => {
        remove = addBanner(scene, isWanted, this.bridge, this.services);
      },
    );
    return () => {
      stopWaiting();
      remove();
    };
  }

  async requestGdpr(test?: ConsentTest): Promise<number> {
    const answer = await this.bridge.requestGdpr(test);
    // Don't await this: the services may be waiting for this very answer.
    void this.refreshConsents()
      .then((consents) => Log.d(`requestGdpr result:${answer} consentResult:${consents}`, "Ads"))
      .catch((error) => this.services.reportError(error, "ads: consents"));
    return answer;
  }

  refreshConsents(): Promise<string> {
    return this.services.consents.refreshConsents();
  }

  private async playVideo(scene: string): Promise<WatchVideoAdsResult> {
    this.services.analytics.logEventEx("rads_scene_imp", { itemCategory: scene });
    const video = this.play(this.rewarded, videoOutcomes, (ad) => ad.show(scene));
    const end = await Promise.race([video, this.overdue(longest.video)]);
    return end === "overdue" ? WatchVideoAdsResult.closed : end;
  }

  private playInterstitial(show: () => Promise<boolean>): Promise<WatchVideoAdsResult | "overdue"> {
    return Promise.race([
      this.play(this.interstitial, interstitialOutcomes, show),
      this.overdue(longest.interstitial),
    ]);
  }

  private overdue(milliseconds: number): Promise<"overdue"> {
    return new Promise((resolve) => this.services.timers.delayed(milliseconds, () => resolve("overdue")));
  }

  private async play(
    ad: FullScreenAd | undefined,
    outcomes: Outcomes,
    show: (ad: FullScreenAd) => Promise<boolean>,
  ): Promise<WatchVideoAdsResult> {
    if (!ad) return WatchVideoAdsResult.failed;
    const watch = { ad, outcomes, show: () => show(ad), openOverlay: openAdsLoadingDialog };
    return watchAd(watch, this.services.clock);
  }

  /** The service may not start before the player has answered the consent form and iOS's question about tracking. */
  private async mayStart(): Promise<boolean> {
    if ((await this.services.tracking.getTrackingAuthorizationStatus()) === notAsked) return false;
    const usesForm = this.services.remoteConfig.read(GdprConfig).type === "admob";
    return !usesForm || this.bridge.isConsentSettled();
  }

  private async initialize({ interDelay, rewardDelay }: StartDelays): Promise<boolean> {
    const { tracking, analytics, preferences, timers, clock, reportError } = this.services;
    try {
      if (!(await this.mayStart())) return false;
      const userId = analytics.getAppInstanceId().catch(() => "");
      await tracking.initFBAdvertiserTracking().catch((error) => reportError(error, "ads: tracking"));
      const isStarted = await this.bridge.initialize({
        debugMode: await preferences.read(preferenceKeys.debugEnable),
        userId: (await Promise.race([userId, pause(clock, longestWaitForId)])) ?? "",
        amazonAppId: adSettings.amazonAppId,
        storePage: adSettings.storePage,
      });
      Log.v(`Ads ADS INIT ${isStarted}`, "Ads");
      if (!isStarted) return false;
    } catch (error) {
      reportError(error, "error when AD Plugin init!!");
      return false;
    }
    runInAction(() => {
      this.isStarted = true;
    });
    const revenue = new AdsLtvHelper(this.services);
    this.bridge.listenToImpressions((payload) => void revenue.report(payload));
    adsKeywords(preferences, clock)
      .then((keywords) => this.bridge.setKeywords(keywords))
      .catch((error) => reportError(error, "initKeywords error!"));
    if (!this.bridge.isStandIn)
      timers.delayed(interDelay, () => {
        this.interstitial = new FullScreenAd("interstitial", this.bridge, this.services);
        void this.interstitial.load();
      });
    timers.delayed(
      this.bridge.isStandIn ? 0 : rewardDelay,
      action(() => {
        this.rewarded = new FullScreenAd("rewarded", this.bridge, this.services);
        void this.rewarded.load();
      }),
    );
    return true;
  }
}
