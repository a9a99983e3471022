import { showCommonToast } from "../kit/toast";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { S } from "../texts/s";
import type { AdsStore } from "./ads-store";
import { reportAdBtn } from "./log-ad-btn";
import { WatchVideoAdsResult } from "./watch-ad";

/**
 * Plays a placement's video and returns whether the player has earned the reward, which the caller must credit at
 * once. If there is no video, the player gets a message.
 */
export async function watchVideo(ads: Pick<AdsStore, "watchRewardAdV2">, scene: string): Promise<boolean> {
  const result = await ads.watchRewardAdV2(scene);
  if (result === WatchVideoAdsResult.failed) showCommonToast(S.notFoundAvailableVideoAds);
  return result === WatchVideoAdsResult.rewarded;
}

interface OfferServices {
  readonly ads: Pick<AdsStore, "isInterstitialLoaded" | "isRewardVideoOnlyLoaded" | "watchRewardAdV2">;
  readonly analytics: Pick<AnalyticsUtil, "logEventEx">;
}

/** The same for a button in a game, whose taps are reported to analytics. */
export function watchOffer({ ads, analytics }: OfferServices, button: string): Promise<boolean> {
  if (!ads.isRewardVideoOnlyLoaded) {
    const report = () => analytics.logEventEx("rads_n_iads_y", { itemCategory: button });
    void ads.isInterstitialLoaded().then((isLoaded) => isLoaded && report());
  }
  reportAdBtn(analytics, "clk", button);
  return watchVideo(ads, button);
}

/** The same, and reports an earned reward as well. */
export async function takeVideoOffer(services: OfferServices, button: string): Promise<boolean> {
  const isRewarded = await watchOffer(services, button);
  if (isRewarded) services.analytics.logEventEx("rad_rewarded", { itemCategory: button });
  return isRewarded;
}
