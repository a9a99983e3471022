import { action, computed, observable, observableRef } from "mobx";
import { DateTimeUtils, DateUtil, type Moment } from "../../base/calendar";
import type { Clock } from "../../base/clock";
import type { Random } from "../../base/random";
import type { CoinStore } from "../../economy/coin-store";
import { type LevelReward, multiplied, rewardOf } from "../../economy/level-reward";
import { payReward } from "../../economy/pay-reward";
import type { PropertyStore } from "../../economy/property-store";
import type { AnalyticsUtil } from "../../reporting/analytics-util";
import { Log } from "../../reporting/log";
import type { LocalStorage } from "../../storage/local-storage";
import { preferenceKeys } from "../../storage/preference-keys";
import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import { finishedDays, readCalendar, storedCalendar } from "../challenge-days";
import {
  afterCasualWin,
  afterChallengeWin,
  afterPoints,
  afterRound,
  afterWipe,
  curDailyTask,
  type DailyTask,
  generalDailyTask,
  isAllComplete,
  noTasks,
  taskDoneCount,
  withTask,
} from "./daily-task";
import { getTaskItemCategory, isWaiting, type Task } from "./task";

interface TaskServices {
  readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">;
  readonly localStorage: Pick<LocalStorage, "read">;
  readonly coins: Pick<CoinStore, "ready" | "rewarded">;
  readonly props: Pick<PropertyStore, "ready" | "rewarded">;
  readonly analytics: Pick<AnalyticsUtil, "logEvent" | "logEventEx">;
  readonly clock: Clock;
  readonly random: Random;
}

export const grandReward = rewardOf({ coin: 500, refresh: 1, rotate: 1, hint: 1 });

/** Today's tasks. The games report what the player does; reports wait until the stored tasks are loaded. */
export class TaskStore {
  @observableRef accessor dailyTask = noTasks;
  @observable accessor claimedGrandReward = false;
  /** The page hasn't shown yet today what the grand reward holds. */
  @observable accessor dailyShowAllTaskReward = false;
  readonly ready: Promise<void>;
  private isReady = false;
  /** When the list was generated. */
  private curDailyTime = 0;
  /** Keeps yesterday's list while the player looks at one of its prizes. */
  private isHeld = false;
  /** The day of the last challenge won. */
  private challengeDay: Moment = 0;

  constructor(private readonly services: TaskServices) {
    this.ready = this.init();
  }

  /** The number of unclaimed turns and prizes. */
  @computed get taskDoneCount(): number {
    return taskDoneCount(this.dailyTask);
  }

  /**
   * Each calendar day has its own list. One with unclaimed rewards stays until they are claimed, or until the player
   * has left the app and returned.
   */
  @action refresh(isBack = false): void {
    const { clock, preferences } = this.services;
    const isOver = !DateUtil.isToday(this.curDailyTime, clock.now());
    if (!isOver || !this.isReady || this.isHeld || (this.owesReward && !isBack)) return;
    this.beginList();
    this.claimedGrandReward = false;
    this.dailyShowAllTaskReward = true;
    void preferences.write(preferenceKeys.isClaimedGrandReward, false);
    void preferences.write(preferenceKeys.dailyShowRewardProp, true);
  }

  /** Replaces today's list with a new one. */
  async resetTodayTask(): Promise<void> {
    await this.ready;
    this.curDailyTime = 0;
    this.refresh(true);
  }

  /** Keeps the current list, even past midnight, until the returned function is called. */
  holdDay(): () => void {
    this.isHeld = true;
    return () => {
      this.isHeld = false;
      this.refresh();
    };
  }

  updateScoreTask(points: number): void {
    this.report((day) => afterPoints(day, points));
  }

  updateRoundTask(): void {
    this.report(afterRound);
  }

  updateWipeTask(combo: number, lines: number): void {
    this.report((day) => afterWipe(day, combo, lines));
  }

  updateCasualTask(): void {
    this.report(afterCasualWin);
  }

  /** Only the challenge of the list's own day counts. After midnight, a new list may begin here. */
  updateChallengeTask(date: Moment): void {
    if (DateUtil.isToday(date, this.services.clock.now())) this.refresh();
    this.challengeDay = date;
    this.report((day) => (DateUtil.isSameDay(date, this.curDailyTime) ? afterChallengeWin(day) : day));
  }

  /** Stores the drawn prize and returns the updated task, or `undefined` if the task has no turn. */
  setReward(task: Task, reward: LevelReward): Task | undefined {
    if (!this.dailyTask.taskList.includes(task) || !isWaiting(task)) return undefined;
    const drawn = { ...task, reward };
    this.save(withTask(this.dailyTask, task, drawn));
    return drawn;
  }

  /** Pays the task's prize, multiplied by `times`, and returns it, or `undefined` if it was already paid. */
  claimTaskReward(task: Task, times = 1): LevelReward | undefined {
    if (!this.dailyTask.taskList.includes(task) || !isWaiting(task) || !task.reward) return undefined;
    this.save(withTask(this.dailyTask, task, { ...task, isOpened: true }));
    const reward = times === 1 ? task.reward : multiplied({ ...task.reward, multiple: times });
    void payReward(this.services, reward, "lucky_wheel");
    if (isAllComplete(this.dailyTask) && this.taskDoneCount === 0) {
      this.services.analytics.logEvent("lucky_wheel_done");
    }
    return reward;
  }

  /** Pays the grand reward once a day, if every task is done. Returns whether it did. */
  @action claimGrandReward(): boolean {
    if (!this.isReady || this.claimedGrandReward || !isAllComplete(this.dailyTask)) return false;
    this.claimedGrandReward = true;
    void this.services.preferences.write(preferenceKeys.isClaimedGrandReward, true);
    void payReward(this.services, grandReward, "grand_reward");
    return true;
  }

  @action updateDailyShowRewardPropStatus(): void {
    this.dailyShowAllTaskReward = false;
    void this.services.preferences.write(preferenceKeys.dailyShowRewardProp, false);
  }

  private get owesReward(): boolean {
    return this.taskDoneCount > 0 || (isAllComplete(this.dailyTask) && !this.claimedGrandReward);
  }

  private async init(): Promise<void> {
    const { preferences, localStorage, coins, props, clock } = this.services;
    const [time, tasks, isClaimed, showsReward, calendar] = await Promise.all([
      preferences.read(preferenceKeys.curDailyTaskTime),
      preferences.read(curDailyTask),
      preferences.read(preferenceKeys.isClaimedGrandReward),
      preferences.read(preferenceKeys.dailyShowRewardProp),
      localStorage.read(storedCalendar),
      // Rewards are paid at once when they are claimed, so coins and props have to be loaded.
      coins.ready,
      props.ready,
    ]);
    const now = clock.now();
    const wonDays = finishedDays(readCalendar(calendar).events);
    if (wonDays.has(DateTimeUtils.yyyyMMddDateFormat(now))) this.challengeDay = now;
    this.load(time, tasks, isClaimed, showsReward);
  }

  @action private load(
    time: number,
    tasks: DailyTask | undefined,
    isClaimed: boolean,
    showsReward: boolean,
  ): void {
    this.isReady = true;
    this.curDailyTime = time;
    this.claimedGrandReward = isClaimed;
    this.dailyShowAllTaskReward = showsReward;
    this.dailyTask = tasks ?? noTasks;
    this.refresh(true);
    if (this.dailyTask.taskList.length === 0) this.beginList();
  }

  private beginList(): void {
    const { clock, random, preferences } = this.services;
    this.curDailyTime = clock.now();
    void preferences.write(preferenceKeys.curDailyTaskTime, this.curDailyTime);
    this.save(generalDailyTask(random));
    Log.d(`generalDailyTask ${this.dailyTask.taskList.map(getTaskItemCategory)}`, "Daily");
    // Today's challenge may have been won while yesterday's list was still shown.
    if (DateUtil.isSameDay(this.challengeDay, this.curDailyTime)) this.report(afterChallengeWin);
  }

  private report(change: (day: DailyTask) => DailyTask): void {
    if (!this.isReady) {
      void this.ready.then(() => this.report(change));
      return;
    }
    const day = change(this.dailyTask);
    if (day === this.dailyTask) return;
    const waitingBefore = new Set(this.dailyTask.taskList.filter(isWaiting).map(getTaskItemCategory));
    this.save(day);
    const finished = this.dailyTask.taskList
      .filter(isWaiting)
      .map(getTaskItemCategory)
      .filter((category) => !waitingBefore.has(category));
    const { analytics } = this.services;
    for (const itemCategory of finished) analytics.logEventEx("wheel_task_complete_one", { itemCategory });
    if (finished.length > 0 && isAllComplete(this.dailyTask)) analytics.logEvent("wheel_task_complete_all");
  }

  @action private save(day: DailyTask): void {
    this.dailyTask = day;
    void this.services.preferences.write(curDailyTask, day);
  }
}
