import type { AnalyticsUtil } from "../reporting/analytics-util";
import type { ActivityController } from "./activity-controller";
import type { PlayedLevel } from "./game/played-level";

/** Tells analytics how levels begin and end. */
export class ActivityReports {
  constructor(
    private readonly controller: Pick<ActivityController, "activity" | "levelIndex">,
    private readonly analytics: Pick<AnalyticsUtil, "logLevelStart" | "logLevelEnd">,
  ) {}

  /** For the first time, or once more after it was lost. */
  didBegin(): void {
    this.analytics.logLevelStart(this.category, this.number);
  }

  /** The player gives the level up, and begins it anew. */
  didReplay(level: PlayedLevel): void {
    this.didEnd(level, "replay");
    this.analytics.logLevelStart(this.category, this.number, { replay: true });
  }

  didEnd(level: PlayedLevel, result: "gameover" | "exit" | "replay" | "home", success = false): void {
    const { playTime: duration, score, step } = level;
    this.analytics.logLevelEnd(this.category, this.number, { duration, result, score, step, success });
  }

  private get category(): string {
    return `activity_${this.controller.activity?.id ?? ""}`;
  }

  private get number(): number {
    return this.controller.levelIndex + 1;
  }
}
