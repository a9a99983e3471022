/*
 * Turns the app's calls for ads into calls to the native Capacitor plugin `AdsMediation`, and the
 * plugin's events into notices for the app's listeners. A call builds a method name and a
 * parameter object, and `ask` unwraps the `value` of the answer, which the caller checks before it
 * returns a boolean or a number. In the other direction, the constructor subscribes once to the
 * events of each kind of ad, and `listeners` passes them on with the ad's id and kind.
 */
import { registerPlugin } from "@capacitor/core";
import { AdListeners } from "./ad-listeners";
import type { AdEvent, AdKind, AdsBridge, AdUnit, BridgeSettings } from "./ads-bridge";

type Answer = Promise<{ value?: unknown }>;
type Listen = (event: string, listener: (details: { id?: number } & Record<string, unknown>) => void) => void;

const names: Record<AdKind, string> = {
  rewarded: "RewardedVideo",
  interstitial: "Interstitial",
  banner: "Banner",
};

const commonEvents: readonly AdEvent[] = [
  "onAdLoaded",
  "onAdLoadFailed",
  "onAdDisplayFailed",
  "onAdDisplayed",
  "onAdClicked",
  "onAdHidden",
];
const events: Record<AdKind, readonly AdEvent[]> = {
  rewarded: [...commonEvents, "onStarted", "onCompleted", "onUserRewarded"],
  interstitial: commonEvents,
  banner: [...commonEvents, "onAdExpanded", "onAdCollapsed"],
};

/** Where a banner lies, in the words of the plugin. */
const bannerPlace = { anchorOffset: "3.0", horizontalCenterOffset: "0.0", anchorType: "bottom" };

/** The ads service of the phones, behind a native plugin. */
export class PhoneAds implements AdsBridge {
  private readonly plugin = registerPlugin<Record<string, (parameters: object) => Answer>>("AdsMediation");
  private readonly listeners = new AdListeners();
  /**
   * Field initialisers run from top to bottom, so `listeners` has to be declared above this line.
   */
  readonly listen = this.listeners.add;

  constructor() {
    for (const kind of Object.keys(names) as AdKind[]) {
      for (const event of events[kind]) {
        // Dropping the leading "on" lets the kind go in between: `onAdLoaded` of a rewarded ad
        // becomes `onRewardedVideoAdLoaded`.
        this.follow(`on${names[kind]}${event.slice(2)}`, ({ id, errorCode }) => {
          // An error code may arrive as text: "204" becomes 204, while a missing or unreadable one
          // becomes 0.
          this.listeners.tell({ id: Number(id), kind }, { event, errorCode: Number(errorCode) || 0 });
        });
      }
    }
  }

  async initialize({ debugMode, userId, amazonAppId, storePage }: BridgeSettings): Promise<boolean> {
    const answer = await this.ask("initialize", {
      debug_mode: debugMode,
      user_id: userId,
      amazon_appId: amazonAppId,
      pubmatic_store_url: storePage,
    });
    return answer === true;
  }

  async setKeywords(keywords: readonly string[]): Promise<void> {
    await this.ask("setKeywords", { keywords });
  }

  async requestGdpr(): Promise<number> {
    return numberOr(-200, await this.ask("requestGdpr"));
  }

  async checkConsentDialogStatus(): Promise<number> {
    return numberOr(-6, await this.ask("checkConsentDialogStatus"));
  }

  async afterAcceptPrivacy(): Promise<void> {
    await this.ask("afterAcceptPrivacy", { consentResult: true });
  }

  async load({ id, kind, adUnitId, adAmazonSlotId }: AdUnit): Promise<boolean> {
    const place = kind === "banner" ? bannerPlace : {};
    return (await this.ask(`load${names[kind]}Ad`, { id, adUnitId, adAmazonSlotId, ...place })) === true;
  }

  async getAdState({ id, kind }: AdUnit): Promise<number> {
    // The plugin's state call is `getRewardedAdState`, without the "Video" that its load and show
    // calls have.
    const name = kind === "rewarded" ? "Rewarded" : names[kind];
    return numberOr(4, await this.ask(`get${name}AdState`, { id }));
  }

  async show({ id, kind }: AdUnit): Promise<boolean> {
    const place = kind === "banner" ? bannerPlace : {};
    return (await this.ask(`show${names[kind]}Ad`, { id, ...place })) === true;
  }

  async hide({ id }: AdUnit): Promise<void> {
    await this.ask("hideBannerAd", { id });
  }

  async dispose({ id }: AdUnit): Promise<void> {
    await this.ask("disposeBannerAd", { id });
  }

  listenToImpressions(onImpression: (payload: string) => void): void {
    this.follow("onAdImpression", ({ payload }) => {
      if (typeof payload === "string") onImpression(payload);
    });
  }

  private async ask(method: string, parameters: object = {}): Promise<unknown> {
    // A missing method or answer gives `undefined`, which callers turn into `false` or their own
    // number. A rejected call isn't caught here, so it reaches the caller.
    return (await this.plugin[method]?.(parameters))?.value;
  }

  private follow(event: string, listener: Parameters<Listen>[1]): void {
    (this.plugin.addListener as unknown as Listen)(event, listener);
  }
}

/**
 * Only the type counts: 0 is kept, but the text "2" gives `absent`.
 */
const numberOr = (absent: number, answer: unknown): number => (typeof answer === "number" ? answer : absent);
