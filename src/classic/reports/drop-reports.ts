/*
 * Counts placed pieces in storage up to 500 and logs an event at chosen counts. The count belongs
 * to the player and not to a game, so it goes on over games and modes; the mode is only passed
 * along as the item category.
 */
import type { AnalyticsUtil } from "../../reporting/analytics-util";
import { preferenceKeys } from "../../storage/preference-keys";
import { type CountPreferences, countUpTo, isFirstTime } from "./player-counts";

type DropAnalytics = Pick<
  AnalyticsUtil,
  | "logEvent"
  | "logEventEx"
  | "logFbAddToWishList"
  | "logAchievementUnlocked"
  | "logFbAddToCart"
  | "logFbContentView"
>;

const lastCount = 500;
/**
 * True for 10, 20 and so on up to 200, then for 300, 400 and 500: 210 % 100 is 10, so it is passed
 * over.
 */
const isMilestone = (count: number): boolean => count % (count <= 200 ? 10 : 100) === 0;

/** Logs milestones in the number of pieces that a new player has placed. */
export class DropReports {
  constructor(
    private readonly mode: string,
    private readonly preferences: CountPreferences,
    private readonly analytics: DropAnalytics,
  ) {}

  /**
   * The flag for the first fill is only touched in a first game. After the 500th piece `countUpTo`
   * returns `undefined`, and nothing more is logged.
   */
  async didDrop(isFirstGame: boolean): Promise<void> {
    if (isFirstGame && (await isFirstTime(this.preferences, preferenceKeys.firstFillEvent))) {
      this.analytics.logEvent("game_first_fill");
    }
    const count = await countUpTo(this.preferences, preferenceKeys.gameAccumulateStepCount, lastCount);
    if (count === undefined) return;
    this.logSocialEvent(count);
    if (isMilestone(count)) this.analytics.logEventEx(`place_block_${count}`, { itemCategory: this.mode });
  }

  /**
   * Exact comparisons are enough, because each drop raises the count by one and so can't jump over
   * a value.
   */
  private logSocialEvent(count: number): void {
    if (count === 50) this.analytics.logFbAddToWishList();
    if (count === 80) this.analytics.logAchievementUnlocked();
    if (count === 200) this.analytics.logFbAddToCart();
    if (count === 400) this.analytics.logFbContentView();
  }
}
