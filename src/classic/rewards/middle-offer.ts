import { action, computed, observable, reaction, when } from "mobx";
import type { AdsStore } from "../../ads/ads-store";
import { reportAdBtn } from "../../ads/log-ad-btn";
import { takeVideoOffer } from "../../ads/watch-video";
import { type Cancel, second } from "../../base/clock";
import { GameWipeCoinConfig } from "../../config/records/game-configs";
import type { ClassicPlay } from "../classic-play";
import type { GameServices } from "../game-services";

type OfferServices = Pick<GameServices, "analytics" | "remoteConfig" | "clock"> & {
  readonly ads: Pick<
    AdsStore,
    "hasAds" | "isInterstitialLoaded" | "isRewardVideoOnlyLoaded" | "watchRewardAdV2"
  >;
};

export const freeVideoCoins = 10;

// In milliseconds.
/** Before the free video is offered: at first, after it was seen, and after another offer had its place. */
const freeVideoAfter = { start: 30 * second, video: 60 * second, offer: 30 * second };
/** The coins of a wipe are on their way to the offer for so long. */
const arrival = 1400;
const tick = 100;
/** An offer whose time is over shrinks for so long, and can still be taken. */
const leaving = 300;

/** What the middle of the prop row offers for a video: the coins of a big wipe, or else a few coins now and then. */
export class MiddleOffer {
  /** What the last big wipes have brought together; 0 when there is no such offer. */
  @observable accessor wipeCoins = 0;
  @observable accessor leftMilliseconds = 0;
  @observable accessor isPaused = false;
  @observable private accessor isFreeVideoDue = false;
  /** A video that was ready once is offered until the player takes it, or something better comes. */
  @observable private accessor isFreeVideoReady = false;
  private cancelDue: Cancel = () => {};
  private cancelTick: Cancel = () => {};
  private readonly reactions: readonly (() => void)[];
  /** A free video comes, and the time of an offer runs, only while the player sees it. */
  private readonly isSeen = () => !this.isPaused && this.isInFront();

  constructor(
    private readonly services: OfferServices,
    readonly play: Pick<ClassicPlay, "pay" | "countCoins" | "gameCount">,
    private readonly isInFront: () => boolean,
  ) {
    this.scheduleFreeVideo(freeVideoAfter.start);
    this.reactions = [
      // Nothing is offered at the beginning of a game.
      reaction(
        () => play.gameCount,
        action(() => {
          this.endFreeVideo();
          this.dismissWipe();
        }),
      ),
      reaction(
        () => this.isFreeVideoDue && services.ads.isRewardVideoOnlyLoaded && this.isSeen(),
        action((isReady) => {
          if (isReady) this.isFreeVideoReady = true;
        }),
      ),
      reaction(
        () => (this.wipeCoins > 0 ? "wipe_reward_btn" : this.offersFreeVideo && "free_ad_btn"),
        (button) => button && reportAdBtn(services.analytics, "imp", button),
      ),
    ];
  }

  dispose(): void {
    for (const stop of this.reactions) stop();
    this.cancelDue();
    this.cancelTick();
  }

  @computed get offersWipeCoins(): boolean {
    return this.wipeCoins > 0 && this.leftMilliseconds > 0;
  }

  @computed get offersFreeVideo(): boolean {
    return this.isFreeVideoReady && this.wipeCoins === 0;
  }

  /** Several big wipes in a row add up, and each lets the time begin anew. */
  @action addWipe(lines: number): void {
    const { multi, autoDismissMs } = this.services.remoteConfig.read(GameWipeCoinConfig);
    if (!this.services.ads.hasAds) return;
    this.wipeCoins += lines * multi;
    this.leftMilliseconds = autoDismissMs;
    this.endFreeVideo();
    this.cancelDue();
    this.cancelTick();
    this.cancelTick = this.services.clock.after(arrival, () => this.runOut());
  }

  /** Something else has the player's eyes to itself: nothing is offered beside it. */
  @action pauseTimerAnim(): void {
    this.isPaused = true;
  }

  @action resumeTimerAnim(): void {
    this.isPaused = false;
  }

  /** Answers how many coins the player has earned. */
  async watchForWipe(): Promise<number> {
    this.cancelTick();
    const isEarned = await takeVideoOffer(this.services, "wipe_reward_btn");
    this.cancelTick();
    if (!isEarned) {
      this.runOut();
      return 0;
    }
    // A piece that was under way may have added to it before the video came.
    const coins = this.wipeCoins;
    this.play.pay(coins, "wipe_reward_btn");
    this.dismissWipe();
    return coins;
  }

  async watchForFree(): Promise<number> {
    const isEarned = await takeVideoOffer(this.services, "free_ad_btn");
    if (isEarned) this.play.pay(freeVideoCoins, "free_ad_btn");
    this.endFreeVideo();
    this.scheduleFreeVideo(freeVideoAfter.video);
    return isEarned ? freeVideoCoins : 0;
  }

  @action private runOut(): void {
    if (!this.isSeen()) {
      this.cancelTick = when(this.isSeen, () => this.runOut());
      return;
    }
    this.leftMilliseconds = Math.max(0, this.leftMilliseconds - tick);
    this.cancelTick = this.offersWipeCoins
      ? this.services.clock.after(tick, () => this.runOut())
      : this.services.clock.after(leaving, () => this.dismissWipe());
  }

  @action private dismissWipe(): void {
    this.cancelTick();
    this.wipeCoins = 0;
    this.scheduleFreeVideo(freeVideoAfter.offer);
  }

  @action private endFreeVideo(): void {
    this.isFreeVideoDue = false;
    this.isFreeVideoReady = false;
  }

  private scheduleFreeVideo(milliseconds: number): void {
    this.cancelDue();
    this.cancelDue = this.services.clock.after(
      milliseconds,
      action(() => {
        this.isFreeVideoDue = true;
      }),
    );
  }
}
