import type { AdEvent, AdKind } from "../ads-bridge";

/** The mediation's plugin, `cordova-plugin-applovin-max`. Its calls answer nothing: what comes of them are events. */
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
  /** Loads it as well, and hides it until `showBanner`. */
  createBanner(adUnitId: string, position: "bottom_center"): void;
  showBanner(adUnitId: string): void;
  hideBanner(adUnitId: string): void;
  destroyBanner(adUnitId: string): void;
}

/** What its events say of an ad. */
export interface AdInfo {
  readonly adUnitId?: string;
  readonly networkName?: string;
  /** In dollars; −1 when nobody knows. */
  readonly revenue?: number;
  /** A text or a number, as the phone has it. */
  readonly errorCode?: string | number;
}

/** The plugin of the consent form, `cordova-plugin-consent`. */
export interface ConsentPlugin {
  /** What the form's service has said in this run. It forgets that from one to the next. */
  getConsentStatus(): Promise<number>;
  requestInfoUpdate(options: { debugGeography?: number; testDeviceIds?: string[] }): Promise<unknown>;
  loadForm(): Promise<{ show(): Promise<unknown> }>;
  reset(): Promise<unknown>;
}

/** The window of a phone's app: both plugins are in there, and its events are the mediation's. */
export interface PhoneWindow extends Pick<EventTarget, "addEventListener" | "removeEventListener"> {
  readonly applovin?: MediationPlugin;
  readonly consent?: ConsentPlugin;
}

/** Passes on what has become of the ad with this id. */
export type Tell = (kind: AdKind, event: AdEvent, id: number, info?: AdInfo) => void;
