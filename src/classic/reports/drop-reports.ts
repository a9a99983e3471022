import type { AnalyticsUtil } from "../../reporting/analytics-util";
import { preferenceKeys } from "../../storage/preference-keys";
import { type CountPreferences, countOn, isFirstTime } from "./player-counts";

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
const isMilestone = (count: number): boolean => count % (count <= 200 ? 10 : 100) === 0;

/** Tells analytics how many pieces a new player has placed by now. */
export class DropReports {
  constructor(
    private readonly mode: string,
    private readonly preferences: CountPreferences,
    private readonly analytics: DropAnalytics,
  ) {}

  async didDrop(isFirstGame: boolean): Promise<void> {
    if (isFirstGame && (await isFirstTime(this.preferences, preferenceKeys.firstFillEvent))) {
      this.analytics.logEvent("game_first_fill");
    }
    const count = await countOn(this.preferences, preferenceKeys.gameAccumulateStepCount, lastCount);
    if (count === undefined) return;
    this.logSocialEvent(count);
    if (isMilestone(count)) this.analytics.logEventEx(`place_block_${count}`, { itemCategory: this.mode });
  }

  private logSocialEvent(count: number): void {
    if (count === 50) this.analytics.logFbAddToWishList();
    if (count === 80) this.analytics.logAchievementUnlocked();
    if (count === 200) this.analytics.logFbAddToCart();
    if (count === 400) this.analytics.logFbContentView();
  }
}
