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
/** The time before a free video is offered: in a new game, after the last one, and after an offer of coins. */
const freeVideoAfter = { start: 30 * second, video: 60 * second, offer: 30 * second };
/** How long a wipe's coins fly to the offer. */
const arrival = 1400;
const tick = 100;
/** How long an offer shrinks after its time is over. It can still be taken then. */
const leaving = 300;

/** The offer in the middle of the prop row: a video for the coins of a big wipe, or now and then for a few coins. */
export class MiddleOffer {
  /** The coins of the last big wipes; 0 if there is no such offer. */
  @observable accessor wipeCoins = 0;
  @observable accessor leftMilliseconds = 0;
  @observable accessor isPaused = false;
  @observable private accessor isFreeVideoDue = false;
  /** Once a video was ready, it is offered until the player takes it or a better offer replaces it. */
  @observable private accessor isFreeVideoReady = false;
  private cancelDue: Cancel = () => {};
  private cancelTick: Cancel = () => {};
  private readonly reactions: readonly (() => void)[];
  /** Free videos appear, and the time of an offer runs, only while the player can see them. */
  private readonly isSeen = () => !this.isPaused && this.isInFront();

  constructor(
    private readonly services: OfferServices,
    readonly play: Pick<ClassicPlay, "pay" | "countCoins" | "gameCount">,
    private readonly isInFront: () => boolean,
  ) {
    this.scheduleFreeVideo(freeVideoAfter.start);
    this.reactions = [
      // A new game starts without offers.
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

  /** Several big wipes in a row add up, and each restarts the time. */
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

  /** Hides the offer while something else needs the player's attention. */
  @action pauseTimerAnim(): void {
    this.isPaused = true;
  }

  @action resumeTimerAnim(): void {
    this.isPaused = false;
  }

  /** Returns the number of coins that the player has earned. */
  async watchForWipe(): Promise<number> {
    this.cancelTick();
    const isEarned = await takeVideoOffer(this.services, "wipe_reward_btn");
    this.cancelTick();
    if (!isEarned) {
      this.runOut();
      return 0;
    }
    // A piece that was being dragged may have added coins before the video started.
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
