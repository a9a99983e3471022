import type { Cancel } from "../base/clock";

export type AdKind = "rewarded" | "interstitial" | "banner";

/** Everything that can happen to an ad. Only videos start, complete and reward; only banners expand and collapse. */
export type AdEvent =
  | "onAdLoaded"
  | "onAdLoadFailed"
  | "onAdDisplayFailed"
  | "onAdDisplayed"
  | "onAdClicked"
  | "onAdHidden"
  | "onStarted"
  | "onCompleted"
  | "onUserRewarded"
  | "onAdExpanded"
  | "onAdCollapsed";

/** One ad with a fixed id, which is loaded and shown many times. */
export interface AdUnit {
  readonly id: number;
  readonly kind: AdKind;
  /** Its ids with the mediation service and with the additional auction. */
  readonly adUnitId: string;
  readonly adAmazonSlotId: string;
}

export interface AdReport {
  readonly event: AdEvent;
  /** Why a load or a show failed. */
  readonly errorCode?: number;
}

export interface BridgeSettings {
  readonly debugMode: boolean;
  /** The analytics service's id of this installation. */
  readonly userId: string;
  readonly amazonAppId: string;
  readonly storePage: string;
}

/** The two states of an ad that the game distinguishes from all others. */
export const adState = { loading: 1, loaded: 3 };

/** Testers' settings for the consent form. */
export interface ConsentTest {
  /** 1: a region where the law requires the form, 2: one where it doesn't, 0: the phone's real region. */
  readonly debugGeography?: number | undefined;
  /** The phone's id with the form's service, which ignores test settings from other phones. */
  readonly testDeviceId?: string;
}

/** The parts of the ads service that the game needs. Its calls may reject. */
export interface AdsBridge {
  /** Set if there are no real ads: cards replace videos, and are available at once. */
  readonly isStandIn?: boolean;
  /** Whether the player has been asked for consent, or needn't be. */
  isConsentSettled(): Promise<boolean>;
  /** Returns whether ads will be available. */
  initialize(settings: BridgeSettings): Promise<boolean>;
  /** Sets the keywords that ads are chosen by, each as "key:value". */
  setKeywords(keywords: readonly string[]): Promise<void>;
  /** Asks the player for consent if the law requires it. 3: given, 2: not needed, 1: not given; below 0: no answer. */
  requestGdpr(test?: ConsentTest): Promise<number>;
  /** Deletes the player's answer. */
  resetGdpr(): Promise<boolean>;
  /** Shows testers the state of each network in the mediation. */
  openDebugger(): Promise<void>;
  /** 0: the app has to show its own privacy notice; below 0: no answer. */
  checkConsentDialogStatus(): Promise<number>;
  /** The player has accepted the app's own privacy notice. */
  afterAcceptPrivacy(): Promise<void>;
  /** Returns whether loading has started. */
  load(ad: AdUnit): Promise<boolean>;
  getAdState(ad: AdUnit): Promise<number>;
  /** Returns whether the ad will be shown. If so, a report follows when it is hidden or has failed. */
  show(ad: AdUnit): Promise<boolean>;
  /** For banners, which stay until they are hidden. */
  hide(ad: AdUnit): Promise<void>;
  dispose(ad: AdUnit): Promise<void>;
  listen(ad: AdUnit, onReport: (report: AdReport) => void): Cancel;
  /** Calls back for each ad that was shown, with its revenue, as JSON. */
  listenToImpressions(onImpression: (payload: string) => void): void;
}
