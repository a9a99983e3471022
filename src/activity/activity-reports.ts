import type { AnalyticsUtil } from "../reporting/analytics-util";
import type { PlayedLevel } from "./game/played-level";

/** Logs how a level begins and ends. Keeps its number, since the activity may have moved on when it ends. */
export class ActivityReports {
  private readonly category: string;

  constructor(
    activityId: string,
    /** From 1. */
    private readonly number: number,
    private readonly level: Pick<PlayedLevel, "playTime" | "score" | "step">,
    private readonly analytics: Pick<AnalyticsUtil, "logLevelStart" | "logLevelEnd">,
  ) {
    this.category = `activity_${activityId}`;
  }

  /** Called for the first try, and for each new one after a loss. */
  didBegin(): void {
    this.analytics.logLevelStart(this.category, this.number);
  }

  /** The player restarts the level from its menu. */
  didReplay(): void {
    this.didEnd("replay");
    this.analytics.logLevelStart(this.category, this.number, { replay: true });
  }

  didEnd(result: "gameover" | "exit" | "replay" | "home", success = false): void {
    const { playTime: duration, score, step } = this.level;
    this.analytics.logLevelEnd(this.category, this.number, { duration, result, score, step, success });
  }
}
