import { action, computed, observable } from "mobx";
import { DateUtil } from "../../base/calendar";
import type { Clock } from "../../base/clock";
import type { CoinStore } from "../../economy/coin-store";
import type { AnalyticsUtil } from "../../reporting/analytics-util";
import { preferenceKeys } from "../../storage/preference-keys";
import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";

interface SignInServices {
  readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">;
  readonly coins: Pick<CoinStore, "ready" | "rewarded">;
  readonly analytics: Pick<AnalyticsUtil, "logEvent">;
  readonly clock: Clock;
  /** Tells the player tomorrow evening what waits for them, in coins. */
  readonly remind: (coins: number) => unknown;
}

/** Coins of the first to the fifth day in a row. Every further day pays as much as the fifth. */
export const dayRewards = [10, 20, 30, 40, 100] as const;

/** A claim with a video pays so many times the coins. */
export const videoMultiple = 2;

/** The reward for coming back each day. A calendar day without a claim begins the streak anew. */
export class SignInStore {
  /** There is nothing more to claim today; nor before the last claim is known. */
  @observable accessor todaySignIn = true;
  /** Calendar days in a row with a claim. */
  @observable accessor continuesSignInDays = 0;
  /** When the last claim was, in milliseconds since the epoch. */
  @observable accessor lastSignInTime = 0;
  readonly ready: Promise<void>;
  private isReady = false;
  /** The streak as it was claimed last. It counts for as long as no day is missing. */
  private claimedDays = 0;
  /** When the dialog was last on the screen in this run. */
  private shownAt = 0;

  constructor(private readonly services: SignInServices) {
    this.ready = this.init();
  }

  /** The day, from 1 to 5, whose reward the next claim pays. */
  @computed get currentSelectedDay(): number {
    return Math.min(this.continuesSignInDays + 1, dayRewards.length);
  }

  /** One second after midnight. */
  @computed get nextRewardAt(): number {
    return DateUtil.nextMidnight(this.lastSignInTime) + 1000;
  }

  /** Called whenever the player comes back to the app, and when the next reward is due. */
  @action refresh(): void {
    if (!this.isReady) return;
    const now = this.services.clock.now();
    this.todaySignIn = DateUtil.isToday(this.lastSignInTime, now);
    const goesOn = this.todaySignIn || DateUtil.isYesterday(this.lastSignInTime, now);
    this.continuesSignInDays = goesOn ? this.claimedDays : 0;
  }

  /** Claims and pays today's reward, and gives back its coins: 0 where there is none to claim. */
  @action signIn(withVideo: boolean): number {
    this.refresh();
    if (this.todaySignIn) return 0;
    const { preferences, coins, analytics, clock, remind } = this.services;
    const reward = this.nextReward * (withVideo ? videoMultiple : 1);
    this.claimedDays = this.continuesSignInDays + 1;
    this.lastSignInTime = clock.now();
    this.refresh();
    void preferences.write(preferenceKeys.signInContinuesDays, this.claimedDays);
    void preferences.write(preferenceKeys.signInLastTime, this.lastSignInTime);
    void coins.rewarded(reward, "sign_in");
    analytics.logEvent("claim_sign_in_reward");
    remind(this.nextReward);
    return reward;
  }

  /** The player has opened the dialog: it doesn't open by itself today. */
  markShown(): void {
    this.shownAt = this.services.clock.now();
  }

  /** Answers yes once a day, while there is something to claim: the dialog then opens by itself. */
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

  private async init(): Promise<void> {
    const { preferences, coins } = this.services;
    const [time, days = 0] = await Promise.all([
      preferences.read(preferenceKeys.signInLastTime),
      preferences.read(preferenceKeys.signInContinuesDays),
      // What is claimed must be paid in the same moment.
      coins.ready,
    ]);
    this.load(time, days);
  }

  @action private load(time: number, days: number): void {
    this.isReady = true;
    this.lastSignInTime = time;
    this.claimedDays = days;
    this.refresh();
  }
}
