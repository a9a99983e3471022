/*
 * Logs what the player sees and taps in the dialog about a round's reward. Showing it starts two
 * asynchronous reports that nobody waits for, the stored count of rounds and the interstitial's
 * availability, so their events may come after the others. The taps are logged synchronously.
 */
import type { AdsStore } from "../../ads/ads-store";
import { reportAdBtn } from "../../ads/log-ad-btn";
import type { AnalyticsUtil } from "../../reporting/analytics-util";
import { preferenceKeys } from "../../storage/preference-keys";
import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";

const itemCategory = "round_reward";
/** How many of the player's rounds are reported individually. */
const roundsReportedSingly = 20;

interface ReportServices {
  readonly ads: Pick<AdsStore, "isRewardVideoOnlyLoaded" | "isInterstitialLoaded">;
  readonly analytics: Pick<AnalyticsUtil, "logEvent" | "logEventEx">;
  readonly preferences: Pick<SharedPreferenceHelper, "update">;
}

/** What analytics receives about the reward for one completed round. */
export class RoundReports {
  constructor(
    private readonly round: number,
    private readonly services: ReportServices,
  ) {}

  didShow(): void {
    const { analytics, ads } = this.services;
    void this.count();
    // This is the round within the game, unlike the stored count below: round 20 logs round_up_20,
    // and round 21 logs round_up_gt20.
    analytics.logEvent(this.round > roundsReportedSingly ? "round_up_gt20" : `round_up_${this.round}`);
    analytics.logEvent("round_dialog_imp", { round: this.round });
    if (ads.isRewardVideoOnlyLoaded) analytics.logEvent("round_video_available");
    void ads
      .isInterstitialLoaded()
      .then((isLoaded) => isLoaded && analytics.logEvent("round_inter_available"));
  }

  didAskForVideo(): void {
    const { analytics, ads } = this.services;
    const parameters = { round: this.round };
    reportAdBtn(analytics, "imp", itemCategory, parameters);
    analytics.logEvent("round_video_clk", parameters);
    // The click is logged only if a video is loaded at the tap; the two events above are logged
    // either way.
    if (ads.isRewardVideoOnlyLoaded) reportAdBtn(analytics, "clk", itemCategory);
  }

  didWatch(): void {
    this.services.analytics.logEventEx("round_reward_rewarded", { itemCategory });
  }

  didContinue(): void {
    this.services.analytics.logEvent("round_continue_clk");
  }

  private async count(): Promise<void> {
    const { analytics, preferences } = this.services;
    // The new count derives from the stored one inside the update. A stored 0 logs round_count_1
    // and becomes 1, and 19 logs round_count_20 and becomes 20.
    await preferences.update(preferenceKeys.gameRoundUpgradeCount, (count) => {
      // From 20 on the count stays as it is and nothing more is logged.
      if (count >= roundsReportedSingly) return count;
      analytics.logEvent(`round_count_${count + 1}`);
      return count + 1;
    });
  }
}
