import type { Cancel } from "../base/clock";

export type AdKind = "rewarded" | "interstitial" | "banner";

/** What can happen to an ad. Only videos start, complete and reward; only banners expand and collapse. */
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

/** One ad that the service knows by its id, through as many loads and shows as it takes. */
export interface AdUnit {
  readonly id: number;
  readonly kind: AdKind;
  /** Its names with the mediation service and with the auction beside it. */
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
  /** The analytics service's id of the installation. */
  readonly userId: string;
  readonly amazonAppId: string;
  readonly storePage: string;
}

/** Of all states of an ad, these two are told apart from the others. */
export const adState = { loading: 1, loaded: 3 };

/** What testers have the consent form believe of their phone. */
export interface ConsentTest {
  /** 1: where the law wants the form, 2: where it doesn't, 0: where the phone is. */
  readonly debugGeography?: number | undefined;
  /** The phone's name with the form's service, which believes nothing of others. */
  readonly testDeviceId?: string;
}

/** The ads service, as far as the game needs it. Its calls may reject. */
export interface AdsBridge {
  /** It has no ads: something else takes the place of videos, and is there at once. */
  readonly isStandIn?: boolean;
  /** Whether the player has been asked for consent, or need not be. */
  isConsentSettled(): Promise<boolean>;
  /** Answers whether there will be ads. */
  initialize(settings: BridgeSettings): Promise<boolean>;
  /** What ads are chosen by, each as "key:value". */
  setKeywords(keywords: readonly string[]): Promise<void>;
  /** Asks the player for consent where the law wants that. 3: given, 2: not needed, 1: not given; below 0: no answer. */
  requestGdpr(test?: ConsentTest): Promise<number>;
  /** Forgets what the player has answered. */
  resetGdpr(): Promise<boolean>;
  /** Shows testers how each network of the mediation does. */
  openDebugger(): Promise<void>;
  /** 0: the app has to show its own privacy notice; below 0: no answer. */
  checkConsentDialogStatus(): Promise<number>;
  /** The player has accepted the app's own privacy notice. */
  afterAcceptPrivacy(): Promise<void>;
  /** Answers whether it began. */
  load(ad: AdUnit): Promise<boolean>;
  getAdState(ad: AdUnit): Promise<number>;
  /** Answers whether the ad will be shown: each one that will be ends with a report, hidden or failed. */
  show(ad: AdUnit): Promise<boolean>;
  /** For banners, which stay until they are sent away. */
  hide(ad: AdUnit): Promise<void>;
  dispose(ad: AdUnit): Promise<void>;
  listen(ad: AdUnit, onReport: (report: AdReport) => void): Cancel;
  /** Each ad that was shown, with what it brought in, as JSON. */
  listenToImpressions(onImpression: (payload: string) => void): void;
}
