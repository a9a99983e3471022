import type { Cancel, Clock } from "../base/clock";
import type { AdEvent } from "./ads-bridge";
import type { FullScreenAd } from "./full-screen-ad";
import { WatchVideoAdsResult } from "./watch-ad";

const { rewarded, failed, closed } = WatchVideoAdsResult;

export type Outcomes = Partial<Record<AdEvent, WatchVideoAdsResult>>;

/** What ends a watch, and how. The first of them counts. */
export const videoOutcomes: Outcomes = {
  onUserRewarded: rewarded,
  onAdHidden: closed,
  onAdDisplayFailed: failed,
};
export const interstitialOutcomes: Outcomes = { onAdHidden: rewarded, onAdDisplayFailed: failed };

/** In milliseconds: how long the player waits for an ad to appear, and how long it may take to cover the screen. */
const longestWait = 5000;
const coverTime = 200;

interface Watch {
  readonly ad: Pick<FullScreenAd, "listen">;
  readonly outcomes: Outcomes;
  /** Answers whether the ad will be shown. */
  readonly show: () => Promise<boolean>;
  /** Keeps the player busy until the ad is there. */
  readonly openOverlay: () => Cancel;
}

/** Shows an ad and follows it to its end. */
export async function watchAd({ ad, outcomes, show, openOverlay }: Watch, clock: Clock) {
  let isUnderWay = false;
  const closeOverlay = openOverlay();
  let stop: Cancel = () => {};
  // It listens before the ad is asked for: some fail in the same moment.
  const end = new Promise<WatchVideoAdsResult>((resolve) => {
    stop = ad.listen(({ event }) => {
      if (event === "onAdDisplayed") {
        isUnderWay = true;
        clock.after(coverTime, closeOverlay);
      }
      const outcome = outcomes[event];
      if (outcome) resolve(outcome);
    });
    clock.after(longestWait, () => {
      closeOverlay();
      if (!isUnderWay) resolve(failed);
    });
  });
  const refusal = show().then((isAccepted) => {
    isUnderWay ||= isAccepted;
    return isAccepted ? end : failed;
  });
  try {
    return await Promise.race([end, refusal]);
  } finally {
    stop();
    closeOverlay();
  }
}
