import type { AdEvent, AdKind } from "../ads-bridge";

/** The mediation's plugin, `cordova-plugin-applovin-max`. Its calls return nothing; it reports results as events. */
export interface MediationPlugin {
  initialize(sdkKey: string, onEnd: (configuration: { countryCode?: string }) => void): void;
  setHasUserConsent(isGiven: boolean): void;
  setUserId(id: string): void;
  setVerboseLogging(isOn: boolean): void;
  showMediationDebugger(): void;
  loadRewardedAd(adUnitId: string): void;
  showRewardedAd(adUnitId: string): void;
  loadInterstitial(adUnitId: string): void;
  showInterstitial(adUnitId: string): void;
  /** Also loads it, and keeps it hidden until `showBanner`. */
  createBanner(adUnitId: string, position: "bottom_center"): void;
  showBanner(adUnitId: string): void;
  hideBanner(adUnitId: string): void;
  destroyBanner(adUnitId: string): void;
}

/** The details of an ad that come with its events. */
export interface AdInfo {
  readonly adUnitId?: string;
  readonly networkName?: string;
  /** In dollars; −1 if unknown. */
  readonly revenue?: number;
  /** A text or a number, depending on the phone. */
  readonly errorCode?: string | number;
}

/** The consent form's plugin, `cordova-plugin-consent`. */
export interface ConsentPlugin {
  /** The status from the form's service in this run. It isn't kept between runs. */
  getConsentStatus(): Promise<number>;
  requestInfoUpdate(options: { debugGeography?: number; testDeviceIds?: string[] }): Promise<unknown>;
  loadForm(): Promise<{ show(): Promise<unknown> }>;
  reset(): Promise<unknown>;
}

/** The window of a phone's app: it contains both plugins, and receives the mediation's events. */
export interface PhoneWindow extends Pick<EventTarget, "addEventListener" | "removeEventListener"> {
  readonly applovin?: MediationPlugin;
  readonly consent?: ConsentPlugin;
}

/** Reports an event of the ad with this id. */
export type Tell = (kind: AdKind, event: AdEvent, id: number, info?: AdInfo) => void;
