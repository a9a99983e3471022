import { observable, runInAction } from "mobx";
import type { Cancel } from "../base/clock";
import type { ReportError } from "../base/report-error";
import { withTimeout } from "../base/with-timeout";
import type { ConsentTest } from "./ads-bridge";
import type { AdsManager, InterstitialOptions, StartDelays } from "./ads-manager";
import type { WatchVideoAdsResult } from "./watch-ad";

/** Access to the ads. Their code loads when it is first needed, and their errors never reach the callers. */
export class AdsStore {
  private readonly manager = observable.box<AdsManager | undefined>(undefined, { deep: false });
  private opening: Promise<AdsManager> | undefined;
  private delays: StartDelays | undefined;

  constructor(
    /** Without ads, no rewards are offered for videos, and their buttons are left out. */
    readonly hasAds: boolean,
    /** The space that pages leave free for a banner; 0 if there are no banners. */
    readonly bannerHeight: number,
    private readonly loadManager: () => Promise<AdsManager>,
    private readonly reportError: ReportError,
  ) {}

  /** Starts the service. On the player's first day, the first ads load later. */
  init(delays: StartDelays = { interDelay: 5000, rewardDelay: 1000 }): Promise<boolean> {
    this.delays = delays;
    return this.ask((manager) => manager.init(delays), false);
  }

  /**
   * Plays a video, waiting for one to load if necessary. Resolves once: with 1 if the player has earned the reward,
   * which the caller must credit at once, with -1 if there was no video, and with -2 if the player left early.
   * `scene` is the placement, as in "endless_revive".
   */
  watchRewardAdV2(scene: string): Promise<WatchVideoAdsResult> {
    return this.ask((manager) => manager.watchRewardAd(scene), -1, withTimeout);
  }

  /** Whether a video can be played right now. */
  isRewardVideoLoaded(): Promise<boolean> {
    return this.ask((manager) => manager.isRewardVideoLoaded(), false, withTimeout);
  }

  /** The same, but synchronous and observable, from the last report of the service. */
  get isRewardVideoOnlyLoaded(): boolean {
    return this.manager.get()?.isRewardVideoOnlyLoaded ?? false;
  }

  isInterstitialLoaded(): Promise<boolean> {
    return this.ask((manager) => manager.isInterstitialLoaded(), false);
  }

  /** Shows an interstitial if one is due. */
  showInterstitial(scene: string): Promise<boolean> {
    return this.ask((manager) => manager.showInterstitial(scene), false);
  }

  /**
   * The same, but resolves when the player is back, or at once if none is shown. Returns false if the ad never
   * reported its end.
   */
  watchInterstitial(scene: string, options?: InterstitialOptions): Promise<boolean> {
    return this.ask((manager) => manager.watchInterstitial(scene, options), true, withTimeout);
  }

  /**
   * Shows a banner at the bottom of a game's page while `isWanted` returns true, for example while the page is in
   * front. The page has to remove it when it closes.
   */
  addBanner(scene: string, isWanted: () => boolean): Cancel {
    if (this.bannerHeight === 0) return () => {};
    let isGone = false;
    let remove: Cancel = () => {};
    void this.ask(async (manager) => {
      if (!isGone) remove = manager.addBanner(scene, isWanted);
    }, undefined);
    return () => {
      isGone = true;
      remove();
    };
  }

  /** Asks for consent if the law requires it. 3: given, 1: not given, 2: not needed; below 0: no answer. */
  requestGdpr(test?: ConsentTest): Promise<number> {
    return this.ask((manager) => manager.requestGdpr(test), -200);
  }

  /** Passes the player's answer on to the services, and returns it; empty if there is none. */
  refreshConsents(): Promise<string> {
    return this.ask((manager) => manager.refreshConsents(), "");
  }

  /** Deletes the player's answer. */
  resetGdpr(): Promise<boolean> {
    return this.ask(({ bridge }) => bridge.resetGdpr(), false);
  }

  /** Shows testers the state of each network of the ads service. */
  openDebugger(): Promise<void> {
    return this.ask(({ bridge }) => bridge.openDebugger(), undefined);
  }

  /** 0: the app has to show its own privacy notice; below 0: no answer. */
  async checkConsentDialogStatus(): Promise<number> {
    return this.hasAds ? this.ask(({ bridge }) => bridge.checkConsentDialogStatus(), -6) : 0;
  }

  /** The player has accepted the app's own privacy notice. */
  afterAcceptPrivacy(): Promise<void> {
    return this.ask(({ bridge }) => bridge.afterAcceptPrivacy(), undefined);
  }

  /**
   * Calls that the player waits for pass `withTimeout`: if the ads' code doesn't load in time, they continue without ads.
   */
  private async ask<T>(
    question: (manager: AdsManager) => Promise<T>,
    otherwise: T,
    wait: (code: Promise<AdsManager>) => Promise<AdsManager | undefined> = (code) => code,
  ): Promise<T> {
    if (!this.hasAds) return otherwise;
    try {
      this.opening ??= this.loadManager();
      const manager = await wait(this.opening);
      if (!manager) return otherwise;
      runInAction(() => this.manager.set(manager));
      const answer = question(manager);
      // Retries a failed start, after the call: that may be the request for the missing consent.
      if (this.delays) void manager.init(this.delays);
      return await answer;
    } catch (error) {
      if (!this.manager.get()) this.opening = undefined;
      this.reportError(error, "ads");
      return otherwise;
    }
  }
}
