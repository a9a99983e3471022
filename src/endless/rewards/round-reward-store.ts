import { action, observable, runInAction } from "mobx";
import type { AdsStore } from "../../ads/ads-store";
import { watchVideo } from "../../ads/watch-video";
import type { RoundReports } from "./round-reports";

type Reports = Pick<RoundReports, "didAskForVideo" | "didWatch" | "didContinue">;

/** What the player makes of a completed round's reward. */
export class RoundRewardStore {
  /** What a video has multiplied it by. */
  @observable accessor rewardMulti = 1;
  /** What a video would multiply it by. */
  @observable accessor offered = 2;
  /** What the player has tapped goes to its end before another tap counts. */
  @observable accessor isBusy = false;

  constructor(
    private readonly ads: Pick<AdsStore, "watchRewardAdV2" | "watchInterstitial">,
    private readonly reports: Reports,
    /** Pays. */
    private readonly multiply: (multiple: number) => void,
  ) {}

  /** The player gets what they have tapped, wherever the pointer comes to rest. */
  readonly offer = action((multiple: number): void => {
    if (!this.isBusy) this.offered = multiple;
  });

  /** Answers whether a video has earned more. */
  async watch(): Promise<boolean> {
    if (this.isBusy) return false;
    this.setBusy(true);
    this.reports.didAskForVideo();
    const isEarned = await watchVideo(this.ads, "round_reward");
    if (isEarned) {
      this.multiply(this.offered);
      this.reports.didWatch();
      runInAction(() => {
        this.rewardMulti = this.offered;
      });
    } else this.setBusy(false);
    return isEarned;
  }

  /** Answers whether the game goes on. Who has seen a video is spared another ad. */
  async goOn(): Promise<boolean> {
    if (this.rewardMulti > 1) return true;
    if (this.isBusy) return false;
    this.setBusy(true);
    this.reports.didContinue();
    await this.ads.watchInterstitial("round_continue");
    return true;
  }

  @action private setBusy(isBusy: boolean): void {
    this.isBusy = isBusy;
  }
}
