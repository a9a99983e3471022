import type { Cancel, Clock } from "../base/clock";
import type { AdEvent } from "./ads-bridge";
import type { FullScreenAd } from "./full-screen-ad";
import { WatchVideoAdsResult } from "./watch-ad";

const { rewarded, failed, closed } = WatchVideoAdsResult;

export type Outcomes = Partial<Record<AdEvent, WatchVideoAdsResult>>;

/** The events that end a watch, with their results. The first one counts. */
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
  /** Returns whether the ad will be shown. */
  readonly show: () => Promise<boolean>;
  /** Shows the loading overlay until the ad appears. */
  readonly openOverlay: () => Cancel;
}

/** Shows an ad and resolves when it ends. */
export async function watchAd({ ad, outcomes, show, openOverlay }: Watch, clock: Clock) {
  let isUnderWay = false;
  const closeOverlay = openOverlay();
  let stop: Cancel = () => {};
  // Listen before showing the ad: some fail immediately.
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
