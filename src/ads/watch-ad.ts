/** How a watch ended. Only `rewarded` earns the reward. */
export const WatchVideoAdsResult = {
  rewarded: 1,
  /** There was no video. */
  failed: -1,
  /** The player left too early, or didn't want to wait for a video. */
  closed: -2,
} as const;
export type WatchVideoAdsResult = (typeof WatchVideoAdsResult)[keyof typeof WatchVideoAdsResult];
