import { action, computed, observable } from "mobx";
import { DateUtil } from "../../base/calendar";
import type { Clock } from "../../base/clock";
import type { CoinStore } from "../../economy/coin-store";
import type { AnalyticsUtil } from "../../reporting/analytics-util";
import { Log } from "../../reporting/log";
import { preferenceKeys } from "../../storage/preference-keys";
import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";

interface SignInServices {
  readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">;
  readonly coins: Pick<CoinStore, "ready" | "rewarded">;
  readonly analytics: Pick<AnalyticsUtil, "logEvent">;
  readonly clock: Clock;
  /** Schedules tomorrow's notifications, which say how many coins can be claimed. */
  readonly remind: (coins: number) => unknown;
}

/** Coins for the first to the fifth day in a row. Every later day pays as much as the fifth. */
export const dayRewards = [10, 20, 30, 40, 100] as const;

/** Watching a video multiplies the coins by this. */
export const videoMultiple = 2;

/** In days. A longer stored streak is taken for damaged. */
const longestStreak = 1000;

/**
 * The reward for coming back each day. A calendar day without a claim ends the streak. The days with a claim are all
 * stored, so that a clock that is wrong for a while neither pays a day twice nor ends the streak.
 */
export class SignInStore {
  /** Today's reward is claimed. Also true until the claims are loaded. */
  @observable accessor todaySignIn = true;
  /** Calendar days in a row with a claim. */
  @observable accessor continuesSignInDays = 0;
  /** One second after midnight. */
  @observable accessor nextRewardAt = 0;
  readonly ready: Promise<void>;
  private isReady = false;
  /** The numbers of all days with a claim. */
  private days: ReadonlySet<number> = new Set();
  /** When the dialog was last shown since the app started. */
  private shownAt = 0;

  constructor(private readonly services: SignInServices) {
    this.ready = this.init();
  }

  /** Which day's reward the next claim pays, from 1 to 5. */
  @computed get currentSelectedDay(): number {
    return Math.min(this.continuesSignInDays + 1, dayRewards.length);
  }

  /** Called whenever the player comes back to the app, and when the next reward is due. */
  refresh(): void {
    this.lookAt(this.services.clock.now());
  }

  /**
   * Claims and pays the reward of the day on which the player asked for it: midnight may pass during the video. Returns
   * its coins, or 0 if it is already claimed.
   */
  @action signIn(withVideo: boolean, askedAt = this.services.clock.now()): number {
    this.lookAt(askedAt);
    const reward = this.todaySignIn ? 0 : this.nextReward * (withVideo ? videoMultiple : 1);
    if (reward > 0) this.days = new Set([...this.days, DateUtil.dayNumber(askedAt)]);
    this.refresh();
    if (reward === 0) return 0;
    const { preferences, coins, analytics, remind } = this.services;
    void preferences.write(preferenceKeys.signInDays, [...this.days]);
    void preferences.write(preferenceKeys.signInContinuesDays, this.continuesSignInDays);
    void preferences.write(preferenceKeys.signInLastTime, askedAt);
    void coins.rewarded(reward, "sign_in");
    analytics.logEvent("claim_sign_in_reward");
    remind(this.nextReward);
    return reward;
  }

  /** The player sees the dialog, so it won't open by itself today. */
  markShown(): void {
    this.shownAt = this.services.clock.now();
  }

  /** Returns true once a day, if the reward isn't claimed yet: the dialog then opens by itself. */
  async isAutoShowSignDialog(): Promise<boolean> {
    await this.ready;
    this.refresh();
    if (this.todaySignIn || DateUtil.isToday(this.shownAt, this.services.clock.now())) return false;
    this.markShown();
    return true;
  }

  private get nextReward(): number {
    return dayRewards[this.currentSelectedDay - 1] ?? 0;
  }

  @action private lookAt(now: number): void {
    if (!this.isReady) return;
    const today = DateUtil.dayNumber(now);
    this.todaySignIn = this.days.has(today);
    this.continuesSignInDays = this.daysInARow(this.todaySignIn ? today : today - 1);
    this.nextRewardAt = DateUtil.nextMidnight(now) + 1000;
  }

  /** Counts the days with a claim around this one. There are later ones if the clock has been set back. */
  private daysInARow(day: number): number {
    if (!this.days.has(day)) return 0;
    let [first, last] = [day, day];
    while (this.days.has(first - 1)) first -= 1;
    while (this.days.has(last + 1)) last += 1;
    return last - first + 1;
  }

  private async init(): Promise<void> {
    const { preferences, coins } = this.services;
    const [time, streak = 1, days] = await Promise.all([
      preferences.read(preferenceKeys.signInLastTime),
      preferences.read(preferenceKeys.signInContinuesDays),
      preferences.read(preferenceKeys.signInDays),
      // Rewards are paid at once when they are claimed, so the coins have to be loaded.
      coins.ready,
    ]);
    this.isReady = true;
    const last = DateUtil.dayNumber(time);
    const length = time === 0 ? 0 : Math.min(streak, longestStreak);
    this.days = new Set(days ?? Array.from({ length }, (_, ago) => last - ago));
    this.refresh();
    const { todaySignIn, continuesSignInDays } = this;
    Log.d(`SignInStore todaySignIn:${todaySignIn} continuesSignInDays:${continuesSignInDays}`, "Daily");
  }
}
