import { action, observableRef } from "mobx";
import { DateUtil } from "../../base/calendar";
import type { Clock } from "../../base/clock";
import type { Random } from "../../base/random";
import type { CoinStore } from "../../economy/coin-store";
import { payReward } from "../../economy/pay-reward";
import type { PropertyStore } from "../../economy/property-store";
import { Log } from "../../reporting/log";
import { preferenceKeys } from "../../storage/preference-keys";
import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import {
  claimReward,
  closedChests,
  type DailyRewardResult,
  dailyRewardContent,
  getNotOpenRewardIndex,
  openReward,
} from "./daily-reward-result";

interface ChestServices {
  readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">;
  readonly coins: Pick<CoinStore, "ready" | "rewarded">;
  readonly props: Pick<PropertyStore, "ready" | "rewarded">;
  readonly clock: Clock;
  readonly random: Random;
}

/** The day's three chests. Each calendar day closes them again. */
export class DailyRewardStore {
  @observableRef accessor dailyRewardResult = closedChests;
  readonly ready: Promise<void>;
  /** When the day's chests were set up. */
  private autoShowDialogTime = 0;

  constructor(private readonly services: ChestServices) {
    this.ready = this.init();
  }

  /** Returns true on the first call of a day, which also closes the chests again: the dialog then opens by itself. */
  async isAutoShowDialog(): Promise<boolean> {
    await this.ready;
    const { clock, preferences } = this.services;
    if (DateUtil.isToday(this.autoShowDialogTime, clock.now())) return false;
    this.openReward();
    this.autoShowDialogTime = clock.now();
    void preferences.write(preferenceKeys.dailyRewardLastTime, this.autoShowDialogTime);
    this.save(closedChests);
    return true;
  }

  /** Draws what a closed chest holds. It is paid when the chest opens. */
  claimReward(index: number): void {
    if (this.dailyRewardResult.rewards[index]) return;
    this.save(claimReward(this.dailyRewardResult, index, this.services.random));
  }

  /** Opens the chest that is drawn, if there is one, and pays what it holds. */
  openReward(): void {
    const index = getNotOpenRewardIndex(this.dailyRewardResult);
    const reward = this.dailyRewardResult.rewards[index];
    if (!reward) return;
    this.save(openReward(this.dailyRewardResult, index));
    void payReward(this.services, reward, "daily_reward");
  }

  private async init(): Promise<void> {
    const { preferences, coins, props } = this.services;
    const [time = 0, chests] = await Promise.all([
      preferences.read(preferenceKeys.dailyRewardLastTime),
      preferences.read(dailyRewardContent),
      // Rewards are paid at once when a chest opens, so coins and props have to be loaded.
      coins.ready,
      props.ready,
    ]);
    this.autoShowDialogTime = time;
    this.show(chests);
    // The app may have been closed between drawing and opening.
    this.openReward();
  }

  private save(chests: DailyRewardResult): void {
    this.show(chests);
    void this.services.preferences.write(dailyRewardContent, chests);
  }

  @action private show(chests: DailyRewardResult): void {
    this.dailyRewardResult = chests;
    Log.d(`dailyRewardResult ${JSON.stringify(chests)}`, "Daily");
  }
}
