/*
 * Turns the end of an endless game into analytics events in two stages. The loss is logged while a
 * revival is still possible, and the final end logs the score, the pieces left over and the
 * numbered events. The numbered ones depend on the count that countGame resolves to, so they
 * follow an await, while everything before it is logged synchronously.
 */
import type { GameServices } from "../../classic/game-services";
import { GameReports, type ReportedGame, type ReportServices } from "../../classic/reports/game-reports";
import type { TrayPiece } from "../../puzzle/engine/tray-piece";
import { getOriginCandidate } from "../../puzzle/rules/shape-catalogue";

type LevelServices = ReportServices & Pick<GameServices, "ranking" | "difficulty">;

interface EndlessGame extends ReportedGame {
  readonly engine: ReportedGame["engine"] & { readonly tray: readonly TrayPiece[] };
  readonly isFirstEndlessGame: boolean;
  readonly play: { readonly wasRevived: boolean };
}

/** How many of a player's first games are reported individually. */
const gamesReportedSingly = 20;

/** Reports to analytics how endless games start and end. */
export class LevelReports extends GameReports<EndlessGame, LevelServices> {
  protected readonly category = "endless";

  /** Nothing fits any more. If the player revives the game and loses it again, that isn't reported again. */
  didLose(): void {
    const { analytics, difficulty } = this.services;
    const { isFirstEndlessGame, play } = this.game;
    // A revived game has already had its loss logged, so game_duration and game_first_dead are
    // skipped for it.
    if (play.wasRevived) return;
    const { duration, step, parameters } = this.state();
    const { name } = difficulty.candidateDifficultyScoreConfigs;
    this.log("game_duration", { duration, step, name, ...parameters });
    if (isFirstEndlessGame) analytics.logEvent("game_first_dead");
  }

  async didEnd(): Promise<void> {
    const { analytics, ranking, difficulty } = this.services;
    const { isFirstEndlessGame } = this.game;
    // Read before the await below, so that duration, step and score are those of the moment when
    // the game ended.
    const state = this.state();
    const { duration, step, score } = state;
    const { level, name } = ranking.levelInfo;
    const curve = difficulty.candidateDifficultyScoreConfigs.name;

    analytics.logEvent("post_score", { score, level, character: name });
    this.reportLeftPieces();
    this.log("game_over", { duration, step, name: curve });

    const number = await this.countGame();
    // If countGame gives 3, level_name is "endless_3" and level is 3.
    const numbered = { duration, step, score, level_name: `${this.category}_${number}`, level: number };
    if (isFirstEndlessGame) {
      this.log("game_first_over", { duration, step });
      this.log("level_first_end", { ...numbered, success: 0, result: "fail" });
    }
    // The 20th game still gets events of its own, game_over_20 and level_end_20; from the 21st on
    // only the general ones are logged.
    if (number <= gamesReportedSingly) {
      this.log(`game_over_${number}`, numbered);
      this.log(`level_end_${number}`, numbered);
    }
    if (number === 1) analytics.logFbLevelAchieved();
    analytics.logLevelEnd(this.category, number, { ...state, result: "gameover", success: true });
  }

  /** Reports the pieces that the player couldn't place any more, in any rotation. */
  private reportLeftPieces(): void {
    // Pieces already placed are skipped, and so are those for which the catalogue finds no origin
    // shape. The slot becomes part of the event's name.
    for (const { used, slot, dealt } of this.game.engine.tray) {
      const family = getOriginCandidate(dealt);
      if (!used && family) this.log(`candidate_${slot}`, { candidate: family.toString() });
    }
  }
}
