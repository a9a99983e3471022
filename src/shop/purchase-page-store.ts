import { action, computed, observable, reaction } from "mobx";
import { boolean, object, optional } from "valibot";
import { DateUtil } from "../base/calendar";
import type { Cancel, Clock } from "../base/clock";
import { configRecord } from "../config/config-record";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { AppLifecycle } from "../device/app-lifecycle";
import type { CoinStore } from "../economy/coin-store";
import { payReward } from "../economy/pay-reward";
import type { PropertyStore } from "../economy/property-store";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { type FreeGift, freeCoins, videoGifts } from "./free-gifts";

/** Whether the free gift is back after an hour, or only on the next day. */
const FreeCoinConfig = configRecord("free_coin_config", object({ enable: optional(boolean(), true) }));

const coolDown = 60 * 60_000;

interface ShopServices {
  readonly preferences: Pick<SharedPreferenceHelper, "read" | "update">;
  readonly remoteConfig: Pick<RemoteConfigUtils, "read">;
  readonly analytics: Pick<AnalyticsUtil, "logEventEx">;
  readonly coins: Pick<CoinStore, "ready" | "rewarded">;
  readonly props: Pick<PropertyStore, "ready" | "rewarded">;
  readonly app: Pick<AppLifecycle, "state">;
  readonly clock: Clock;
  /** Without videos, the free gift is the only one. */
  readonly hasVideos: boolean;
}

/** The shop's gifts: which are left today, and when the free one is back. */
export class PurchasePageStore {
  /** Free claims since midnight or since the last cool-down ended. */
  @observable accessor earnFreeDayCount = 0;
  /** Claims with a video today. */
  @observable accessor watchAdEarnCoinProgress = 0;
  @observable accessor freeCoinCountDownEnable = true;
  /** When the last free gift was claimed. */
  @observable private accessor freeCoinBtnTime = 0;
  readonly ready: Promise<void>;
  private lastClaim = 0;
  private cancelLook: Cancel = () => {};

  constructor(private readonly services: ShopServices) {
    this.ready = this.init();
  }

  @computed get leftEarnFreeCount(): number {
    const left = (this.services.hasVideos ? videoGifts.length : 0) - this.watchAdEarnCoinProgress;
    return Math.max(0, left + 1 - this.earnFreeDayCount);
  }

  @computed get isFreeGiftDue(): boolean {
    return this.earnFreeDayCount === 0;
  }

  /** When the free gift is back; `undefined` if it is available now, or only after midnight. */
  @computed get freeGiftAt(): number | undefined {
    return this.freeCoinCountDownEnable && !this.isFreeGiftDue ? this.freeCoinBtnTime + coolDown : undefined;
  }

  /** Credits the free gift. Returns whether it was available. */
  async claimFree(): Promise<boolean> {
    await this.refresh();
    if (!this.isFreeGiftDue) return false;
    this.claim(freeCoins, () => {
      this.earnFreeDayCount += 1;
      this.freeCoinBtnTime = this.services.clock.now();
    });
    return true;
  }

  /** Credits a gift after its video. The free gift isn't a step of the day's ladder. */
  async claimForVideo(gift: FreeGift): Promise<void> {
    await this.refresh();
    this.claim(gift, () => {
      if (gift !== freeCoins) this.watchAdEarnCoinProgress += 1;
    });
  }

  /**
   * Updates the gifts for the current time. Views call this before showing them, as midnight or the end of a
   * cool-down may have passed unnoticed.
   */
  async refresh(): Promise<void> {
    await this.ready;
    this.lookAtClock();
  }

  /** Coins, props and counts are stored together, so that no gift is credited without being counted. */
  @action private claim({ reward }: FreeGift, count: () => void): void {
    const { clock, analytics } = this.services;
    this.lastClaim = clock.now();
    count();
    this.lookAtClock();
    void payReward(this.services, reward, "ads");
    analytics.logEventEx("rad_rewarded", { itemCategory: "free_coin" });
  }

  @action private lookAtClock(): void {
    const { clock, remoteConfig } = this.services;
    const now = clock.now();
    this.freeCoinCountDownEnable = remoteConfig.read(FreeCoinConfig).enable;
    // If the clock was set back, nobody has to wait longer.
    this.freeCoinBtnTime = Math.min(this.freeCoinBtnTime, now);
    if (!DateUtil.isSameDay(this.lastClaim, now)) {
      this.earnFreeDayCount = 0;
      this.watchAdEarnCoinProgress = 0;
    }
    if (this.freeGiftAt !== undefined && this.freeGiftAt <= now) this.earnFreeDayCount = 0;
    this.save();
    this.cancelLook();
    const midnight = DateUtil.nextMidnight(now);
    const next = Math.min(midnight, this.freeGiftAt ?? midnight);
    this.cancelLook = clock.after(next - now, () => this.lookAtClock());
  }

  private save(): void {
    const { preferences } = this.services;
    void preferences.update(preferenceKeys.earnFreeCoinsTime, () => this.lastClaim);
    void preferences.update(preferenceKeys.earnFreeCoinsDayCount, () => this.earnFreeDayCount);
    void preferences.update(preferenceKeys.watchAdEarnCoinsCount, () => this.watchAdEarnCoinProgress);
    void preferences.update(preferenceKeys.earnFreeCoinsBtnTime, () => this.freeCoinBtnTime);
  }

  private async init(): Promise<void> {
    const { preferences, coins, props, app } = this.services;
    const [lastClaim = 0, freeCount, videoCount, freeTime] = await Promise.all([
      preferences.read(preferenceKeys.earnFreeCoinsTime),
      preferences.read(preferenceKeys.earnFreeCoinsDayCount),
      preferences.read(preferenceKeys.watchAdEarnCoinsCount),
      preferences.read(preferenceKeys.earnFreeCoinsBtnTime),
      coins.ready,
      props.ready,
    ]);
    this.load(lastClaim, freeCount, videoCount, freeTime);
    reaction(
      () => app.state,
      (state) => state === "resumed" && this.refresh(),
    );
  }

  @action private load(lastClaim: number, freeCount: number, videoCount: number, freeTime: number): void {
    this.lastClaim = lastClaim;
    this.earnFreeDayCount = freeCount;
    this.watchAdEarnCoinProgress = videoCount;
    this.freeCoinBtnTime = freeTime;
    this.lookAtClock();
  }
}
