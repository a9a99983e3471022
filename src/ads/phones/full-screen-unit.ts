import type { Cancel, Clock } from "../../base/clock";
import { type AdEvent, type AdUnit, adState } from "../ads-bridge";
import type { AdInfo, MediationPlugin, PhoneWindow, Tell } from "./plugins";
import { whenUncovered } from "./uncovered";

/** In milliseconds: a load that takes longer counts as failed. */
const longestLoad = 60_000;
/** Some networks report the reward just after the end. */
const lateReward = 300;

const state = { ...adState, none: 0, appearing: 2, shown: 5 };

const calls = {
  rewarded: { load: "loadRewardedAd", show: "showRewardedAd" },
  interstitial: { load: "loadInterstitial", show: "showInterstitial" },
} as const;

/**
 * The plugin's one video or interstitial. Each load and each show ends with an event, even if the plugin sends none.
 */
export class FullScreenUnit {
  state = state.none;
  private id = 0;
  private adUnitId = "";
  private stopWaiting: Cancel = () => {};

  constructor(
    private readonly kind: keyof typeof calls,
    private readonly plugin: () => MediationPlugin,
    private readonly tell: Tell,
    private readonly page: PhoneWindow,
    private readonly clock: Clock,
  ) {}

  /** Returns whether loading has started. */
  load({ id, adUnitId }: Pick<AdUnit, "id" | "adUnitId">): boolean {
    if (!adUnitId || this.state !== state.none) return false;
    Object.assign(this, { id, adUnitId });
    this.plugin()[calls[this.kind].load](adUnitId);
    this.enter(state.loading);
    this.stopWaiting = this.clock.after(longestLoad, () => this.follow("onAdLoadFailed"));
    return true;
  }

  show(): boolean {
    if (this.state !== state.loaded) return false;
    this.plugin()[calls[this.kind].show](this.adUnitId);
    this.enter(state.appearing);
    this.stopWaiting = whenUncovered(this.page, this.clock, () =>
      this.follow(this.state === state.shown ? "onAdHidden" : "onAdDisplayFailed"),
    );
    return true;
  }

  follow(event: AdEvent, info?: AdInfo): void {
    switch (event) {
      case "onAdLoaded":
        this.enter(state.loaded);
        break;
      case "onAdLoadFailed":
        this.enter(state.none);
        break;
      case "onAdDisplayed":
        if (this.isCovering) this.state = state.shown;
        break;
      case "onAdHidden":
      case "onAdDisplayFailed":
        this.end(event, info);
        return;
    }
    this.tell(this.kind, event, this.id, info);
  }

  private get isCovering(): boolean {
    return this.state === state.appearing || this.state === state.shown;
  }

  /** Whatever reports the ad's end, a late reward still has time to arrive. */
  private end(event: AdEvent, info?: AdInfo): void {
    // The end has already been handled.
    if (!this.isCovering) return;
    this.stopWaiting();
    this.stopWaiting = this.clock.after(this.kind === "rewarded" ? lateReward : 0, () => {
      this.enter(state.none);
      this.tell(this.kind, event, this.id, info);
    });
  }

  private enter(next: number): void {
    this.stopWaiting();
    this.state = next;
  }
}
