/*
 * Shows two full-screen dialogs for the time before an ad. One merely covers the screen until its
 * opener closes it. The other polls for a video, and its promise resolves with whatever ends the
 * wait first: a video, an interstitial, the player's cancel or the time limit.
 */
import type { Cancel, Clock } from "../base/clock";
import { DialogUtils } from "../kit/dialog-utils";
import { FitText } from "../kit/fit-text";
import { LoadingBlocks } from "../kit/loading-blocks";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { ThemeDialogContainer } from "../kit/theme-dialog-container";
import { S } from "../texts/s";
import "./ads-dialogs.css";

/** Covers the screen until an ad does. Only the returned function closes it, not the back button. */
export function openAdsLoadingDialog(): Cancel {
  // Replaced once the dialog's builder runs; a cancel before that does nothing.
  let cancel: Cancel = () => {};
  void DialogUtils.showFullScreenDialog<void>(
    (close) => {
      cancel = close;
      return <AdsLoadingDialog />;
    },
    "ads_loading",
    { barrierColor: 0xb0000000, mayPop: () => false },
  );
  return () => cancel();
}

function AdsLoadingDialog() {
  return (
    <div className="ads-loading">
      <LoadingBlocks />
      <FitText>{S.loading}</FitText>
    </div>
  );
}

/** How waiting for a video ended. */
type AdsLoadDialogResult = "onRadLoaded" | "onIadLoaded" | "cancelAuto" | "cancelManual";

/** In milliseconds. */
const askAgain = 1500;
/**
 * Sets both the single check for an interstitial and the delay of the cancel button's animation,
 * so the two change together.
 */
const exitDelay = 5000;
const longestWait = 60_000;

/** Shows a dialog while a video loads. After a while the player may leave, or gets an interstitial. */
export async function waitForAd(
  clock: Clock,
  isVideoReady: () => Promise<boolean>,
  isInterstitialReady: () => Promise<boolean>,
): Promise<AdsLoadDialogResult> {
  const timers: Cancel[] = [];
  const result = await DialogUtils.showFullScreenDialog<AdsLoadDialogResult>((close) => {
    const ask = async () => {
      // Booked before the await. Afterwards the dialog might already be closed and its timers
      // cancelled, and a timer booked then would keep the polling going.
      timers[0] = clock.after(askAgain, ask);
      if (await isVideoReady()) close("onRadLoaded");
    };
    // The first timer has to be the one for `ask`, which replaces slot 0 on each round so that the
    // loop below cancels the newest.
    timers.push(
      clock.after(askAgain, ask),
      clock.after(exitDelay, async () => (await isInterstitialReady()) && close("onIadLoaded")),
      clock.after(longestWait, () => close("cancelAuto")),
    );
    return <AdsLoadDialog onCancel={() => close("cancelManual")} />;
  }, "ads_load");
  for (const cancel of timers) cancel();
  return result ?? "cancelAuto";
}

function AdsLoadDialog({ onCancel }: { onCancel: () => void }) {
  return (
    <div className="ads-load">
      <ThemeDialogContainer className="ads-load-panel">
        <LoadingBlocks />
        <FitText className="ads-load-text">{S.loading}</FitText>
        <div className="ads-load-cancel" style={{ animationDelay: `${exitDelay}ms` }}>
          <TapEffectBtn onTap={onCancel}>
            <FitText>{S.cancel}</FitText>
          </TapEffectBtn>
        </div>
      </ThemeDialogContainer>
    </div>
  );
}
