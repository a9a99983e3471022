import { action, computed, observable, observableRef } from "mobx";
import { DateTimeUtils, DateUtil, type Moment } from "../base/calendar";
import type { Clock } from "../base/clock";
import type { ReportError } from "../base/report-error";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import {
  type ChallengeCalendarGameEvent,
  finishedDay,
  finishedDays,
  readCalendar,
  storedCalendar,
} from "../daily/challenge-days";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { Log } from "../reporting/log";
import type { LocalStorage } from "../storage/local-storage";
import { type ChallengeRewardEvent, countOfMonth, monthRewards } from "./rules/challenge-history";
import { GameDailyChallengeConfig } from "./rules/game-daily-challenge-config";

interface ChallengeServices {
  readonly localStorage: Pick<LocalStorage, "read" | "write">;
  readonly remoteConfig: Pick<RemoteConfigUtils, "read">;
  readonly analytics: Pick<AnalyticsUtil, "logEvent">;
  readonly clock: Clock;
  readonly reportError: ReportError;
}

/** The calendar of the daily challenge: the days that the player has won, and the pictures earned in each month. */
export class ChallengeStore {
  /** The day that home shows: today, unless a tester has chosen another one. */
  @observable accessor selectedDay: number;
  private today: number;
  /** The month with a new picture that the player hasn't collected yet. */
  @observableRef accessor challengeReward: ChallengeRewardEvent | undefined;
  /** A new picture is being shown and collected. Meanwhile, home shows no other news. */
  @observable accessor isCelebrating = false;
  /** The index of the picture that was just collected, until its animation has ended. */
  @observable accessor challengeRewardIconIndex: number | undefined;
  @observableRef private accessor events: readonly ChallengeCalendarGameEvent[] = [];
  /** Games wait for it, because a new win is stored together with all earlier ones. */
  readonly ready: Promise<void>;
  /** Stored entries that this version can't read. They are kept, since another version may. */
  private unreadable: readonly unknown[] = [];

  constructor(private readonly services: ChallengeServices) {
    this.today = services.clock.now();
    this.selectedDay = this.today;
    this.ready = this.init();
  }

  get gameDailyConfig(): GameDailyChallengeConfig {
    return this.services.remoteConfig.read(GameDailyChallengeConfig);
  }

  @computed get finishedDays(): ReadonlySet<string> {
    return finishedDays(this.events);
  }

  /** Every month with finished days, the latest first. */
  @computed get challengeRewardList(): readonly ChallengeRewardEvent[] {
    return monthRewards(this.finishedDays, this.gameDailyConfig);
  }

  /** The selected day's challenge is won. */
  @computed get isDayDone(): boolean {
    return this.hadFinishDailyChallenge(this.selectedDay);
  }

  hadFinishDailyChallenge(day: Moment): boolean {
    return this.finishedDays.has(DateTimeUtils.yyyyMMddDateFormat(day));
  }

  getFinishCountOfMonth(day: Moment): number {
    return countOfMonth(this.finishedDays, DateTimeUtils.yyyyMMDateFormat(day));
  }

  /** Selects the new day if the date has changed. */
  @action refresh(): void {
    const now = this.services.clock.now();
    if (DateUtil.isToday(this.today, now)) return;
    this.today = now;
    this.setSelectedDay(now);
  }

  @action setSelectedDay(day: number): void {
    this.selectedDay = day;
    Log.d(`ChallengeStore: setSelectedDay:${DateTimeUtils.yyyyMMddDateFormat(day)}`, "Daily");
  }

  /** The player has won the challenge of this day. Winning it again changes nothing. */
  @action addDailyChallenge(day: Moment): void {
    const text = DateTimeUtils.yyyyMMddDateFormat(day);
    if (this.finishedDays.has(text)) return;
    const before = this.rewardOf(text);
    this.events = [...this.events, finishedDay(text)];
    void this.services.localStorage.write(storedCalendar, [...this.events, ...this.unreadable]);

    const after = this.rewardOf(text);
    if (!after || after.list.length === (before?.list.length ?? 0)) return;
    this.challengeReward = after;
    this.isCelebrating = true;
    const details = { day: new Date(day).getDate(), phase: after.list.length };
    this.services.analytics.logEvent("challenge_reward", details);
  }

  @action claimChallengeReward(): void {
    if (!this.challengeReward) return;
    const { dateTimeOfYearMonth, list } = this.challengeReward;
    // Home shows only the selected month's pictures.
    const isSeen = dateTimeOfYearMonth === DateTimeUtils.yyyyMMDateFormat(this.selectedDay);
    this.challengeRewardIconIndex = isSeen ? list.length - 1 : undefined;
    this.challengeReward = undefined;
  }

  @action endCelebration(): void {
    this.isCelebrating = false;
  }

  @action didShowIcon(): void {
    this.challengeRewardIconIndex = undefined;
  }

  private rewardOf(day: string): ChallengeRewardEvent | undefined {
    return this.challengeRewardList.find(({ dateTimeOfYearMonth }) => day.startsWith(dateTimeOfYearMonth));
  }

  private async init(): Promise<void> {
    const { events, unreadable } = readCalendar(await this.services.localStorage.read(storedCalendar));
    if (unreadable.length > 0) {
      const error = new Error(`${unreadable.length} of them`);
      this.services.reportError(error, "Unreadable days of the challenge");
    }
    this.load(events, unreadable);
    Log.d(`ChallengeStore load ${events.length} days`, "Daily");
  }

  @action private load(events: readonly ChallengeCalendarGameEvent[], unreadable: readonly unknown[]): void {
    this.events = events;
    this.unreadable = unreadable;
  }
}
