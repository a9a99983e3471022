import { action, observable, observableRef, runInAction } from "mobx";
import type { AdsStore } from "../../ads/ads-store";
import { watchVideo } from "../../ads/watch-video";
import { type Clock, pause } from "../../base/clock";
import type { Random } from "../../base/random";
import { isTaskBigReward, type LevelReward } from "../../economy/level-reward";
import type { AnalyticsUtil } from "../../reporting/analytics-util";
import { preferenceKeys } from "../../storage/preference-keys";
import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import { getTaskItemCategory, type Task } from "./task";
import type { TaskStore } from "./task-store";
import { drawSegment, segments, turnTo } from "./wheel-segments";

interface WheelServices {
  readonly tasks: Pick<TaskStore, "setReward" | "claimTaskReward" | "holdDay">;
  readonly ads: Pick<AdsStore, "isRewardVideoLoaded" | "watchRewardAdV2">;
  readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">;
  readonly analytics: Pick<AnalyticsUtil, "logEvent" | "logEventEx" | "logFbSearch">;
  readonly logAdBtn: (event: "imp" | "clk", category: string) => void;
  /** Whether a video gives another turn instead of doubling the prize. */
  readonly canRetry: () => boolean;
  readonly clock: Clock;
  readonly random: Random;
}

/** What the player does with a prize. A player who leaves the page keeps the turn. */
type Choice = "claim" | "double" | "retry" | "leave";

/** In milliseconds. */
export const turnTime = 1000;

/** The wheel during one visit to the page. Each finished task earns one turn. */
export class LuckWheel {
  /** The angles at which the wheel starts and stops, in radians. */
  @observableRef accessor turn = { start: 0, end: 0 };
  /** True from the tap until the prize has reached its counter. Meanwhile the page can't be left. */
  @observable accessor isBusy = false;
  /** The prize that the player decides about, and whether they can have another turn instead. */
  @observableRef accessor offer: { readonly reward: LevelReward; readonly canRetry: boolean } | undefined;
  /** The wheel has landed on one of the big prizes. */
  @observable accessor celebrateAnim = false;
  private choose: (choice: Choice) => void = () => {};
  private isLeft = false;

  constructor(
    private readonly services: WheelServices,
    /** Animates a prize, which is already paid, on its way to its counter. */
    private readonly showPaid: (reward: LevelReward) => Promise<void>,
  ) {}

  async openTaskReward(task: Task): Promise<void> {
    if (this.isBusy) return;
    this.setBusy(true);
    const release = this.services.tasks.holdDay();
    try {
      await this.play(task);
    } finally {
      release();
      this.setBusy(false);
    }
  }

  @action onChoose(choice: Choice): void {
    this.offer = undefined;
    this.choose(choice);
  }

  /** Called when the page closes, whatever the wheel is doing. */
  leave(): void {
    this.isLeft = true;
    this.onChoose("leave");
  }

  @action endCelebration(): void {
    this.celebrateAnim = false;
  }

  private async play(task: Task): Promise<void> {
    // If the answer comes only after the turn, no video is offered.
    let hasVideo = false;
    void this.services.ads.isRewardVideoLoaded().then((isLoaded) => {
      hasVideo = isLoaded;
    });
    let drawn = await this.spin(task, false);
    if (!drawn?.reward) return;
    const choice = hasVideo ? await this.ask(drawn.reward) : "claim";
    if (choice === "leave") return;
    if (choice === "retry") {
      if (!(await this.watch("redo_wheel", "redo_wheel"))) return;
      drawn = await this.spin(drawn, true);
    }
    const isDoubled = choice === "double" && (await this.watch("double_wheel", "task_reward"));
    const paid = drawn && this.services.tasks.claimTaskReward(drawn, isDoubled ? 2 : 1);
    if (paid) await this.showPaid(paid);
  }

  /** Draws a prize for the task and turns the wheel to it. */
  private async spin(task: Task, isRetry: boolean): Promise<Task | undefined> {
    const { tasks, analytics, clock, random } = this.services;
    const index = drawSegment(random(), await this.isLucky(isRetry));
    const reward = segments[index]?.reward;
    const drawn = reward && tasks.setReward(task, reward);
    if (!drawn) return undefined;
    runInAction(() => {
      this.turn = turnTo(index, this.turn.end);
    });
    const itemCategory = getTaskItemCategory(task);
    const isBig = isTaskBigReward(reward);
    analytics.logEventEx("lucky_wheel", { itemCategory });
    analytics.logFbSearch(itemCategory);
    analytics.logEvent(isBig ? "wheel_big_gift" : "wheel_small_gift");
    await pause(clock, turnTime);
    runInAction(() => {
      this.celebrateAnim = isBig;
    });
    return drawn;
  }

  /** The player's first turn ever, and their first one for a video, always win a big prize. */
  private async isLucky(isRetry: boolean): Promise<boolean> {
    const { preferences } = this.services;
    const isFirst = isRetry ? preferenceKeys.isFirstClickTaskRetry : preferenceKeys.isFirstClickTaskClaim;
    const isLucky = await preferences.read(isFirst);
    if (isLucky) void preferences.write(isFirst, false);
    return isLucky;
  }

  /** Big prizes are claimed without asking. */
  private async ask(reward: LevelReward): Promise<Choice> {
    if (isTaskBigReward(reward)) return "claim";
    const { analytics, logAdBtn } = this.services;
    const canRetry = this.services.canRetry();
    analytics.logEventEx("wheel_bonus_imp", { itemCategory: canRetry ? "redo_wheel" : "double_wheel" });
    const choice = await new Promise<Choice>((resolve) => {
      this.choose = resolve;
      if (this.isLeft) return resolve("leave");
      runInAction(() => {
        this.offer = { reward, canRetry };
      });
    });
    if (choice !== "leave") logAdBtn("imp", choice === "retry" ? "redo_wheel" : "double_wheel");
    if (choice === "claim") analytics.logEvent("task_reward_receive");
    return choice;
  }

  private async watch(itemCategory: string, placement: string): Promise<boolean> {
    const { ads, analytics, logAdBtn } = this.services;
    analytics.logEvent("task_reward");
    if (itemCategory === "double_wheel") analytics.logEventEx("wheel_bonus_clk", { itemCategory });
    logAdBtn("clk", itemCategory);
    const isRewarded = await watchVideo(ads, placement);
    if (isRewarded) analytics.logEventEx("wheel_bonus_rewarded", { itemCategory });
    return isRewarded;
  }

  @action private setBusy(isBusy: boolean): void {
    this.isBusy = isBusy;
  }
}
