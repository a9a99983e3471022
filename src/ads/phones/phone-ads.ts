/*
 * Translates between the app's bridge for ads and a plugin that is passed in, so the same code
 * works with Capacitor's registered plugin or with the mediation object itself. Calls go through
 * `ask`, which unwraps the plugin's `value`, and each method reduces that to a strict boolean or a
 * number with a fallback. Events go the other way: the constructor subscribes to the names that
 * `callbackName` builds, and `listeners` passes them on with the ad's id and kind.
 */
import { AdListeners } from "../ad-listeners";
import type { AdEvent, AdKind, AdsBridge, AdUnit, BridgeSettings, ConsentTest } from "../ads-bridge";

type Answer = Promise<{ value?: unknown }>;
type Listen = (event: string, listener: (details: { id?: number } & Record<string, unknown>) => void) => void;

/** A plugin with a method for each call, which also sends events. */
export type AdsPlugin = Record<string, (parameters: object) => Answer>;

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

/** A banner's position, in the plugin's terms. */
const bannerPlace = { anchorOffset: "3.0", horizontalCenterOffset: "0.0", anchorType: "bottom" };

/** The plugin's name for an event. */
export const callbackName = (kind: AdKind, event: AdEvent): string => `on${names[kind]}${event.slice(2)}`;

/** The phones' ads service, accessed through a plugin. */
export class PhoneAds implements AdsBridge {
  private readonly listeners = new AdListeners();
  /**
   * Reads `listeners` while the object is being built, so that field has to stay above this one.
   */
  readonly listen = this.listeners.add;

  constructor(private readonly plugin: AdsPlugin) {
    for (const kind of Object.keys(names) as AdKind[]) {
      for (const event of events[kind]) {
        // `AdsMediation` sends its events under names from the same function. A name built
        // differently on one side would simply never be heard.
        this.follow(callbackName(kind, event), ({ id, errorCode }) => {
          // The code may be text, as "-23" for -23. Without a usable one it is 0, so listeners
          // never see `NaN` there.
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
    // Only a real `true` counts as started. A missing `value` gives `false`.
    return answer === true;
  }

  async setKeywords(keywords: readonly string[]): Promise<void> {
    await this.ask("setKeywords", { keywords });
  }

  async isConsentSettled(): Promise<boolean> {
    return (await this.ask("isConsentSettled")) === true;
  }

  async requestGdpr({ debugGeography, testDeviceId }: ConsentTest = {}): Promise<number> {
    // Absent options are left out instead of being sent as `undefined`. A region of 0 is sent, an
    // empty device id isn't.
    const answer = await this.ask("requestGdpr", {
      ...(debugGeography !== undefined && { debug_geography: debugGeography }),
      ...(testDeviceId && { test_device_id: testDeviceId }),
    });
    // The mediation answers without a number if the form took too long, and that becomes -200
    // here.
    return numberOr(-200, answer);
  }

  async resetGdpr(): Promise<boolean> {
    return (await this.ask("resetGdpr")) === true;
  }

  async openDebugger(): Promise<void> {
    await this.ask("openDebugger");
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
    // Loading and showing use "RewardedVideo" in the method's name, but the state is read with
    // `getRewardedAdState`.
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
      // Other payloads are dropped silently, as the callback is promised a string.
      if (typeof payload === "string") onImpression(payload);
    });
  }

  private async ask(method: string, parameters: object = {}): Promise<unknown> {
    // Calls the method on the plugin itself, so that it keeps its `this`. An unknown method gives
    // `undefined`, but a rejection passes through to the caller.
    return (await this.plugin[method]?.(parameters))?.value;
  }

  private follow(event: string, listener: Parameters<Listen>[1]): void {
    // The plugin's type describes methods with one parameter object, and `addListener` takes a
    // name and a function, hence the cast.
    (this.plugin.addListener as unknown as Listen)(event, listener);
  }
}

/**
 * Keeps 0, which is a valid status, and replaces whatever isn't of the type number.
 */
const numberOr = (absent: number, answer: unknown): number => (typeof answer === "number" ? answer : absent);
