import type { AnalyticsUtil } from "../reporting/analytics-util";
import type { PlayedLevel } from "./game/played-level";

/** Tells analytics how a level begins and ends. The activity may have gone on by then. */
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

  /** For the first time, or once more after it was lost. */
  didBegin(): void {
    this.analytics.logLevelStart(this.category, this.number);
  }

  /** The player gives the level up, and begins it anew. */
  didReplay(): void {
    this.didEnd("replay");
    this.analytics.logLevelStart(this.category, this.number, { replay: true });
  }

  didEnd(result: "gameover" | "exit" | "replay" | "home", success = false): void {
    const { playTime: duration, score, step } = this.level;
    this.analytics.logLevelEnd(this.category, this.number, { duration, result, score, step, success });
  }
}
