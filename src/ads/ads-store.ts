import { observable, runInAction } from "mobx";
import type { Cancel } from "../base/clock";
import { inTime } from "../base/in-time";
import type { ReportError } from "../base/report-error";
import type { ConsentTest } from "./ads-bridge";
import type { AdsManager, StartDelays } from "./ads-manager";
import type { NewUserChecker } from "./interstitial-gate";
import type { WatchVideoAdsResult } from "./watch-ad";

/** The door to the run's ads. What lies behind it loads when it is first needed, and none of its troubles get out. */
export class AdsStore {
  private readonly manager = observable.box<AdsManager | undefined>(undefined, { deep: false });
  private opening: Promise<AdsManager> | undefined;
  private delays: StartDelays | undefined;

  constructor(
    /** Without ads, nothing is offered for a video: every button for one is left out. */
    readonly hasAds: boolean,
    /** What a page with a banner keeps free for it; 0 where banners never come. */
    readonly bannerHeight: number,
    private readonly loadManager: () => Promise<AdsManager>,
    private readonly reportError: ReportError,
  ) {}

  /** Starts the service. On the player's first day in the game, the ads let them play before they come. */
  init(delays: StartDelays = { interDelay: 5000, rewardDelay: 1000 }): Promise<boolean> {
    this.delays = delays;
    return this.ask((manager) => manager.init(delays), false);
  }

  /**
   * Plays a video for the player, who waits for one if need be. Resolves once: with 1 when it has earned its reward, which
   * is to be booked then and there, with -1 when there was nothing to see, and with -2 when the player left early.
   * `scene` is the placement, as in "endless_revive".
   */
  watchRewardAdV2(scene: string): Promise<WatchVideoAdsResult> {
    return this.ask((manager) => manager.watchRewardAd(scene), -1, inTime);
  }

  /** Whether a video can be played at this moment. */
  isRewardVideoLoaded(): Promise<boolean> {
    return this.ask((manager) => manager.isRewardVideoLoaded(), false, inTime);
  }

  /** The same by what the service has reported, for what watches it. */
  get isRewardVideoOnlyLoaded(): boolean {
    return this.manager.get()?.isRewardVideoOnlyLoaded ?? false;
  }

  isInterstitialLoaded(): Promise<boolean> {
    return this.ask((manager) => manager.isInterstitialLoaded(), false);
  }

  /** Shows an interstitial, if it is time for one. */
  showInterstitial(scene: string): Promise<boolean> {
    return this.ask((manager) => manager.showInterstitial(scene), false);
  }

  /** The same, and resolves when the player is back, or at once: with false when its end was never reported. */
  watchInterstitial(scene: string, newUserChecker?: NewUserChecker): Promise<boolean> {
    return this.ask((manager) => manager.watchInterstitial(scene, newUserChecker), true, inTime);
  }

  /**
   * Keeps a banner at the foot of a game's page while `isWanted` says so: as long as the page is in front, say. The
   * page takes it away when it closes.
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

  /** Asks for consent where the law wants that. 3: given, 1: not given, 2: not needed; below 0 there was no answer. */
  requestGdpr(test?: ConsentTest): Promise<number> {
    return this.ask((manager) => manager.requestGdpr(test), -200);
  }

  /** Passes on what the player has answered. Says what that was, or nothing. */
  refreshConsents(): Promise<string> {
    return this.ask((manager) => manager.refreshConsents(), "");
  }

  /** Forgets what the player has answered. */
  resetGdpr(): Promise<boolean> {
    return this.ask(({ bridge }) => bridge.resetGdpr(), false);
  }

  /** Shows testers how each network of the ads service does. */
  openDebugger(): Promise<void> {
    return this.ask(({ bridge }) => bridge.openDebugger(), undefined);
  }

  /** 0: the app has to show its own privacy notice; below 0 there was no answer. */
  async checkConsentDialogStatus(): Promise<number> {
    return this.hasAds ? this.ask(({ bridge }) => bridge.checkConsentDialogStatus(), -6) : 0;
  }

  /** The player has accepted the app's own privacy notice. */
  afterAcceptPrivacy(): Promise<void> {
    return this.ask(({ bridge }) => bridge.afterAcceptPrivacy(), undefined);
  }

  /** Where the player waits for the answer, they go on without ads if their code doesn't come `inTime`. */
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
      // A start that has failed begins again, after the question: that may be for the consent that it lacks.
      if (this.delays) void manager.init(this.delays);
      return await answer;
    } catch (error) {
      if (!this.manager.get()) this.opening = undefined;
      this.reportError(error, "ads");
      return otherwise;
    }
  }
}
