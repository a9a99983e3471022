/*
 * Logs how a day's challenge goes, on top of the shared GameReports, which supplies the game's
 * state, the event parameters and the game count. The game's store calls didOpen once its
 * preferences and stores are ready, and didStop when play stops. A win calls didEnd right after
 * that, while a lost game gets it when the player leaves.
 */
import { GameReports, type ReportedGame, type ReportServices } from "../../classic/reports/game-reports";
import { isFirstTime } from "../../classic/reports/player-counts";
import { preferenceKeys } from "../../storage/preference-keys";

interface DailyGame extends ReportedGame {
  readonly isWon: boolean;
  readonly play: { readonly wasRevived: boolean };
  readonly collected: number;
}

/** Logs how daily challenges begin and end. */
export class ChallengeReports extends GameReports<DailyGame, ReportServices> {
  protected readonly category = "daily";

  /** The player has opened a day. */
  async didOpen(): Promise<void> {
    await this.didBegin();
    this.services.analytics.logEvent("daily_start");
  }

  /** The day is won, or no piece fits any more. A revived game has already been logged. */
  didStop(): void {
    if (this.game.play.wasRevived) return;
    const { duration, step, parameters } = this.state();
    const { rotate_used, short_of_rotate } = parameters;
    this.log("game_duration", { duration, step, rotate_used, short_of_rotate });
  }

  async didEnd(): Promise<void> {
    const { analytics, preferences } = this.services;
    // The result and the state are read before the first await, because a restart can set the
    // collected items back to 0 while the preferences are still being read. The events further
    // down use these copies.
    const { isWon } = this.game;
    const { duration, step, score } = this.state();
    const end = { duration, step, score };
    if (isWon) analytics.logEvent("daily_end");
    analytics.logEventEx("game_success", { itemCategory: this.category, value: isWon });
    this.log("game_over", { duration, step });

    const level = await this.countGame();
    // After a loss the && stops before the lookup, so only a won day reaches this preference.
    if (isWon && (await isFirstTime(preferences, preferenceKeys.isChallengeFirstRewarded))) {
      analytics.logEvent("first_challenge_rewarded");
    }
    if (await isFirstTime(preferences, preferenceKeys.firstPlayDailyChallenge)) {
      this.log("game_first_over", { duration, step });
      const result = isWon ? "success" : "fail";
      // The third counted game gives "daily_3", for example.
      const level_name = `${this.category}_${level}`;
      this.log("level_first_end", { ...end, level_name, level, success: isWon, result });
    }
    analytics.logLevelEnd(this.category, level, { ...end, result: "gameover", success: isWon });
  }

  /** The number of items collected. */
  protected override get score(): number {
    return this.game.collected;
  }
}
