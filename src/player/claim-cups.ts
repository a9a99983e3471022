import type { AnalyticsUtil } from "../reporting/analytics-util";
import type { ThemeStore } from "../skins/theme-store";
import { LevelInfo } from "./level-info";
import type { RankingStore } from "./ranking-store";

interface CupServices {
  readonly ranking: RankingStore;
  readonly themes: Pick<ThemeStore, "addUnLockThemeByLevel">;
  readonly analytics: Pick<AnalyticsUtil, "logEvent">;
}

/**
 * Credits the player for an endless game: updates the best scores, adds cups, and unlocks the skins of a new level.
 * The end of a game counts only once, even if the app was killed before the player saw it and the game ends again.
 */
export async function claimCups(
  { ranking, themes, analytics }: CupServices,
  score: number,
  end: string,
): Promise<void> {
  if (ranking.user?.lastEnd === end) return;
  const before = ranking.levelInfo;
  const after = before.getLevelInfoByAddCups(LevelInfo.getCupsFromScore(score));
  ranking.updateScoreAndLevel(score, after, end);
  if (after.level !== before.level) {
    analytics.logEvent("level_up", { level: after.level, character: after.name });
  }
  await themes.addUnLockThemeByLevel(after.level);
}
