import { showCommonToast } from "../kit/toast";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { S } from "../texts/s";
import type { AdsStore } from "./ads-store";
import { reportAdBtn } from "./log-ad-btn";
import { WatchVideoAdsResult } from "./watch-ad";

interface VideoServices {
  readonly ads: Pick<AdsStore, "isInterstitialLoaded" | "isRewardVideoOnlyLoaded" | "watchRewardAdV2">;
  readonly analytics: Pick<AnalyticsUtil, "logEventEx">;
}

/**
 * Answers whether the player has earned what a button offers for a video. Who leaves the video of an offer that stays
 * needn't be told anything.
 */
export async function watchVideo(
  { ads, analytics }: VideoServices,
  button: string,
  { offerStays = false } = {},
): Promise<boolean> {
  if (!ads.isRewardVideoOnlyLoaded) {
    const report = () => analytics.logEventEx("rads_n_iads_y", { itemCategory: button });
    void ads.isInterstitialLoaded().then((isLoaded) => isLoaded && report());
  }
  reportAdBtn(analytics, "clk", button);
  const result = await ads.watchRewardAdV2(button);
  const isRewarded = result === WatchVideoAdsResult.rewarded;
  if (isRewarded) analytics.logEventEx("rad_rewarded", { itemCategory: button });
  else if (!offerStays || result === WatchVideoAdsResult.failed) showCommonToast(S.notFoundAvailableVideoAds);
  return isRewarded;
}
