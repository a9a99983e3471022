import type { AdEvent, AdKind } from "../ads-bridge";
import type { AdInfo, PhoneWindow } from "./plugins";

/** The plugin's events, with the game's events for each. */
const meanings: Record<AdKind, Readonly<Record<string, readonly AdEvent[]>>> = {
  rewarded: {
    OnRewardedAdLoadedEvent: ["onAdLoaded"],
    OnRewardedAdLoadFailedEvent: ["onAdLoadFailed"],
    OnRewardedAdFailedToDisplayEvent: ["onAdDisplayFailed"],
    OnRewardedAdDisplayedEvent: ["onAdDisplayed", "onStarted"],
    OnRewardedAdClickedEvent: ["onAdClicked"],
    // The plugin sends this only after a complete video.
    OnRewardedAdReceivedRewardEvent: ["onCompleted", "onUserRewarded"],
    OnRewardedAdHiddenEvent: ["onAdHidden"],
  },
  interstitial: {
    OnInterstitialLoadedEvent: ["onAdLoaded"],
    OnInterstitialLoadFailedEvent: ["onAdLoadFailed"],
    OnInterstitialAdFailedToDisplayEvent: ["onAdDisplayFailed"],
    OnInterstitialDisplayedEvent: ["onAdDisplayed"],
    OnInterstitialClickedEvent: ["onAdClicked"],
    OnInterstitialHiddenEvent: ["onAdHidden"],
  },
  banner: {
    OnBannerAdLoadedEvent: ["onAdLoaded"],
    OnBannerAdLoadFailedEvent: ["onAdLoadFailed"],
    OnBannerAdClickedEvent: ["onAdClicked"],
    OnBannerAdExpandedEvent: ["onAdExpanded"],
    OnBannerAdCollapsedEvent: ["onAdCollapsed"],
  },
};

export function followPlugin(
  phone: PhoneWindow,
  onEvent: (kind: AdKind, event: AdEvent, info: AdInfo) => void,
): void {
  for (const kind of Object.keys(meanings) as AdKind[]) {
    for (const [name, events] of Object.entries(meanings[kind])) {
      phone.addEventListener(name, (info) => {
        for (const event of events) onEvent(kind, event, info as AdInfo & Event);
      });
    }
  }
}
