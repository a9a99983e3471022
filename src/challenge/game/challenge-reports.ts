import type { GameServices } from "../../classic/game-services";
import { isFirstTime } from "../../classic/player-counts";
import { preferenceKeys } from "../../storage/preference-keys";
import { gameLevelDaily, gameOverCountTotal } from "../../storage/preference-operations";
import type { ChallengeGameStore } from "./challenge-game-store";

const itemCategory = "daily";

type ReportServices = Pick<GameServices, "analytics" | "preferences" | "themes" | "coins">;

/** Tells analytics how daily challenges begin and end. */
export class ChallengeReports {
  constructor(
    private readonly game: ChallengeGameStore,
    private readonly services: ReportServices,
  ) {}

  async didBegin(): Promise<void> {
    const { analytics, themes, coins, preferences } = this.services;
    const parameters = { theme: themes.currentThemeName, coin: coins.balance };
    analytics.logEventEx("game_new", { itemCategory, parameters });
    analytics.logLevelStart(itemCategory, await gameLevelDaily(preferences));
    analytics.logEvent("daily_start");
  }

  async didEnd(): Promise<void> {
    const { analytics, preferences } = this.services;
    const { isWon, collected: score, engine, playTime, wasRevived } = this.game;
    const played = { duration: playTime.total, step: engine.step };
    const result = isWon ? "success" : "fail";
    if (!wasRevived) {
      const parameters = {
        ...played,
        rotate_used: engine.rotatePropertyUsedCount,
        short_of_rotate: String(engine.shortOfRotate),
      };
      analytics.logEventEx("game_duration", { itemCategory, parameters });
    }
    if (isWon) analytics.logEvent("daily_end");
    analytics.logEventEx("game_success", { itemCategory, value: Number(isWon) });
    analytics.logEventEx("game_over", { itemCategory, parameters: played });

    const level = await preferences.update(preferenceKeys.gameOverCountDaily, (count) => count + 1);
    if (isWon && (await isFirstTime(preferences, preferenceKeys.isChallengeFirstRewarded))) {
      analytics.logEvent("first_challenge_rewarded");
    }
    if (await isFirstTime(preferences, preferenceKeys.firstPlayDailyChallenge)) {
      analytics.logEventEx("game_first_over", { itemCategory, parameters: played });
      const parameters = { ...played, level_name: `daily_${level}`, level, result, score };
      analytics.logEventEx("level_first_end", { itemCategory, parameters });
    }
    analytics.setBPlay(await gameOverCountTotal(preferences));
    analytics.logLevelEnd(itemCategory, level, { ...played, score, result: "gameover", success: isWon });
  }
}
