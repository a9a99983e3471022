import { action, observable, runInAction } from "mobx";
import type { AdsStore } from "../../ads/ads-store";
import { watchVideo } from "../../ads/watch-video";
import type { RoundReports } from "./round-reports";

type Reports = Pick<RoundReports, "didAskForVideo" | "didWatch" | "didContinue">;

/** What the player does with a completed round's reward. */
export class RoundRewardStore {
  /** The multiplier that a video has earned. */
  @observable accessor rewardMulti = 1;
  /** The multiplier that a video would earn. */
  @observable accessor offered = 2;
  /** Further taps are ignored until the last one is done. */
  @observable accessor isBusy = false;

  constructor(
    private readonly ads: Pick<AdsStore, "watchRewardAdV2" | "watchInterstitial">,
    private readonly reports: Reports,
    /** Pays the additional coins. */
    private readonly multiply: (multiple: number) => void,
  ) {}

  /** The player gets the multiplier that they have tapped, wherever the pointer stops. */
  readonly offer = action((multiple: number): void => {
    if (!this.isBusy) this.offered = multiple;
  });

  /** Returns whether a video has earned more. */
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

  /** Returns whether the game continues. A player who has watched a video sees no other ad. */
  async goOn(): Promise<boolean> {
    if (this.rewardMulti > 1) return true;
    if (this.isBusy) return false;
    this.setBusy(true);
    this.reports.didContinue();
    await this.ads.watchInterstitial("round_continue", { reportsWithheld: true });
    return true;
  }

  @action private setBusy(isBusy: boolean): void {
    this.isBusy = isBusy;
  }
}
