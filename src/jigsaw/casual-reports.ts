import type { AnalyticsUtil } from "../reporting/analytics-util";
import type { CasualLevelStore } from "./casual-level-store";

/** What analytics needs to know about a level. */
interface PlayedLevel {
  /** Counted from 0. */
  readonly levelIndex: number;
  readonly engine: {
    readonly isOver: boolean;
    readonly step: number;
    readonly pictureKey: string | null | undefined;
  };
  readonly playTime: { readonly total: number };
  readonly hintCount: number;
  readonly replayCount: number;
}

type NextLevel = Pick<CasualLevelStore, "curCasualIndex" | "curGameType">;

const category = "blockJigsaw";
/** How many levels have events of their own. */
const firstLevels = 5;

const shapeOf = ({ engine }: PlayedLevel) => ({ game_shape: engine.pictureKey ? "animal" : "square" });

/** Reports to analytics how jigsaw levels start and end. */
export class CasualReports {
  constructor(
    private readonly analytics: Pick<AnalyticsUtil, "logEvent" | "logLevelStart" | "logLevelEnd">,
  ) {}

  /** The player hasn't won a level yet. */
  didOpenFirst(): void {
    this.analytics.logEvent("block_jigsaw_first_start");
  }

  /** The player has reached a level, whose pictures may still be loading. */
  didBegin({ curCasualIndex: level, curGameType: game_shape }: NextLevel): void {
    this.analytics.logEvent("casual_new", { level });
    this.analytics.logLevelStart(category, level + 1, { parameters: { game_shape } });
  }

  didWin(level: PlayedLevel): void {
    const number = level.levelIndex + 1;
    const duration = level.playTime.total;
    this.analytics.logEvent("casual_over", { level: level.levelIndex, duration });
    this.logEnd(level, duration, true);
    if (number <= firstLevels) this.analytics.logEvent(`casual_end_${number}`, { duration });
  }

  /** The player goes back home. The end of a level that they have won has already been reported. */
  didLeave(level: PlayedLevel): void {
    if (!level.engine.isOver) this.logEnd(level, level.playTime.total, false);
  }

  private logEnd(level: PlayedLevel, duration: number, success: boolean): void {
    this.analytics.logLevelEnd(category, level.levelIndex + 1, {
      duration,
      result: success ? "success" : "exit",
      score: 0,
      step: level.engine.step,
      success,
      parameters: {
        ...shapeOf(level),
        hint_count: level.hintCount,
        replay_count: level.replayCount,
      },
    });
  }
}
