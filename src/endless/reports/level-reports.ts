import type { PlayTime } from "../../base/play-time";
import type { CoinStore } from "../../economy/coin-store";
import type { RankingStore } from "../../player/ranking-store";
import type { DifficultyStore } from "../../puzzle/difficulty/difficulty-store";
import type { GameEngine } from "../../puzzle/engine/game-engine";
import { getOriginCandidate } from "../../puzzle/rules/shape-catalogue";
import type { AnalyticsUtil } from "../../reporting/analytics-util";
import type { ThemeStore } from "../../skins/theme-store";
import { preferenceKeys } from "../../storage/preference-keys";
import { gameLevelEndless, gameOverCountTotal } from "../../storage/preference-operations";
import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";

interface LevelServices {
  readonly preferences: SharedPreferenceHelper;
  readonly analytics: AnalyticsUtil;
  readonly ranking: RankingStore;
  readonly difficulty: DifficultyStore;
  readonly themes: ThemeStore;
  readonly coins: CoinStore;
}

interface ReportedGame {
  readonly engine: GameEngine;
  readonly playTime: PlayTime;
  readonly isFirstEndlessGame: boolean;
}

/** So many of a player's first games are told one by one. */
const gamesToldSingly = 20;
const category = "endless";

/** Tells analytics how endless games begin and end. */
export class LevelReports {
  constructor(
    private readonly game: ReportedGame,
    private readonly services: LevelServices,
  ) {}

  async didBegin(replay = false): Promise<void> {
    const { analytics, themes, coins, preferences } = this.services;
    const parameters = { theme: themes.currentThemeName, coin: coins.balance };
    analytics.logEventEx("game_new", { itemCategory: category, parameters });
    analytics.logLevelStart(category, await gameLevelEndless(preferences), { replay });
  }

  /** The player leaves an unfinished game, which waits for them. */
  async didLeave(result: "home" | "exit"): Promise<void> {
    const end = { ...this.state(), result, success: false };
    this.services.analytics.logLevelEnd(category, await gameLevelEndless(this.services.preferences), end);
  }

  /** The player gives an unfinished game up, and begins a new one. */
  async didReplay(): Promise<void> {
    const end = { ...this.state(), result: "replay", success: true };
    this.services.analytics.logLevelEnd(category, await this.countGame(), end);
    await this.didBegin(true);
  }

  async didEnd(): Promise<void> {
    const { analytics, ranking, difficulty } = this.services;
    const { isFirstEndlessGame } = this.game;
    const state = this.state();
    const { duration, step, score, parameters } = state;
    const { level, name } = ranking.levelInfo;
    const curve = difficulty.candidateDifficultyScoreConfigs.name;
    const log = (event: string, given: Record<string, string | number>) =>
      analytics.logEventEx(event, { itemCategory: category, parameters: given });

    log("game_duration", { duration, step, name: curve, ...parameters });
    analytics.logEvent("post_score", { score, level, character: name });
    this.reportLeftPieces();
    log("game_over", { duration, step, name: curve });

    const number = await this.countGame();
    const numbered = { duration, step, score, level_name: `${category}_${number}`, level: number };
    if (isFirstEndlessGame) {
      analytics.logEvent("game_first_dead");
      log("game_first_over", { duration, step });
      log("level_first_end", { ...numbered, success: 0, result: "fail" });
    }
    if (number <= gamesToldSingly) {
      log(`game_over_${number}`, numbered);
      log(`level_end_${number}`, numbered);
    }
    if (number === 1) analytics.logFbLevelAchieved();
    analytics.logLevelEnd(category, number, { ...state, result: "gameover", success: true });
  }

  private state() {
    const { engine, playTime } = this.game;
    return {
      duration: playTime.total,
      step: engine.step,
      score: engine.score,
      parameters: {
        round: engine.round,
        rotate_used: engine.rotatePropertyUsedCount,
        short_of_rotate: String(engine.shortOfRotate),
      },
    };
  }

  /** What the player could not place any more, however it lay. */
  private reportLeftPieces(): void {
    for (const { used, slot, dealt } of this.game.engine.tray) {
      const family = getOriginCandidate(dealt);
      if (used || !family) continue;
      const parameters = { candidate: family.toString() };
      this.services.analytics.logEventEx(`candidate_${slot}`, { itemCategory: category, parameters });
    }
  }

  /** Answers the number of the game that is over now. */
  private async countGame(): Promise<number> {
    const { preferences, analytics } = this.services;
    const number = await preferences.update(preferenceKeys.gameOverCountEndless, (count) => count + 1);
    analytics.setBLevel(number);
    analytics.setBPlay(await gameOverCountTotal(preferences));
    return number;
  }
}
