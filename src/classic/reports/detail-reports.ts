/*
 * Sends one event for each move or refill of a watched player. Both public methods first ask
 * `watchedPlayer`, which combines three stored values with the remote configuration and returns
 * nothing when no report is due. The class keeps no state of its own, so every call reads the
 * stored values afresh.
 */
import { AnalysisConfig, isReported } from "../../config/records/analysis-config";
import type { RemoteConfigUtils } from "../../config/remote-config-utils";
import type { TrayPiece } from "../../puzzle/engine/tray-piece";
import type { MatchedData } from "../../puzzle/rules/matched-data";
import type { AnalyticsUtil } from "../../reporting/analytics-util";
import { preferenceKeys } from "../../storage/preference-keys";
import { gameLevel } from "../../storage/preference-operations";
import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";

/** How the tray was filled: to fit the board or at random, from a saved game, for a lesson, or for the first game. */
type RefillType = "dynamic" | "random" | "prop" | "guide" | "first";

/** Logs every move of players in their first days, if the remote configuration asks for it. */
export class DetailReports {
  constructor(
    private readonly preferences: SharedPreferenceHelper,
    private readonly analytics: Pick<AnalyticsUtil, "logEvent">,
    private readonly remoteConfig: Pick<RemoteConfigUtils, "read">,
    /** Lessons have no number. */
    private readonly isLesson = false,
  ) {}

  async didDrop({ row, col, shape }: MatchedData, step: number): Promise<void> {
    const player = await this.watchedPlayer("placeBlock");
    if (!player) return;
    this.analytics.logEvent("place_block", {
      count: player.stepCount,
      active_days: player.activeDays,
      step,
      level: player.level,
      position: `${row}-${col}`,
      candidate: shape.toString(),
    });
  }

  async didRefill(pieces: readonly TrayPiece[], type: RefillType, step: number): Promise<void> {
    // Turned into text before the first `await`, so the event shows the pieces as they were at the
    // call.
    const candidates = pieces.map(({ shape }) => shape.toSimpleString());
    const player = await this.watchedPlayer("candidatesRefresh");
    if (!player) return;
    this.analytics.logEvent("candidates_refresh", {
      step,
      candidates: candidates.join(";"),
      type,
      level: player.level,
    });
  }

  /**
   * Returns the player's figures if this report is due, else `undefined`. `stepCount` comes from
   * the key that `DropReports` raises and stops raising at 500.
   */
  private async watchedPlayer(report: "placeBlock" | "candidatesRefresh") {
    const [days, stepCount, level] = await Promise.all([
      this.preferences.read(preferenceKeys.activeDaysAccumulate),
      this.preferences.read(preferenceKeys.gameAccumulateStepCount),
      this.isLesson ? 0 : gameLevel(this.preferences, "endless"),
    ]);
    // One entry is stored per active day, so `["0", "1"]` gives 2. Without a stored day nothing is
    // logged, and the configuration isn't even read.
    const activeDays = days?.length;
    if (!activeDays) return undefined;
    const config = this.remoteConfig.read(AnalysisConfig);
    return isReported(config, report, stepCount, activeDays) ? { activeDays, stepCount, level } : undefined;
  }
}
