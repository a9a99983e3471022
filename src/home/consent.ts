import type { AdsStore } from "../ads/ads-store";
import { type Clock, day, pause } from "../base/clock";
import { GdprConfig } from "../config/records/app-configs";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { PlatformDataChannel } from "../device/platform-data-channel";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";

/** What the ads service's form reports where the player has agreed, or need not. */
const clearAnswers = new Map([
  [3, "EXPLICIT_YES"],
  [2, "GDPR_NOT_APPLIES"],
]);
const notGiven = 1;

/** Either is an answer. Only without one the player is asked again. */
type Answer = "yes" | "no" | undefined;

const trackingStates = ["notDetermined", "restricted", "denied", "authorized"];

interface ConsentServices {
  readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">;
  readonly remoteConfig: Pick<RemoteConfigUtils, "read">;
  readonly analytics: Pick<AnalyticsUtil, "logEvent" | "setUserProperty">;
  readonly ads: Pick<AdsStore, "requestGdpr" | "checkConsentDialogStatus" | "afterAcceptPrivacy">;
  readonly tracking: Pick<
    PlatformDataChannel,
    "requestATTrackingPermission" | "getTrackingAuthorizationStatus"
  >;
  /** Tells the outside services whether they may begin. */
  readonly allowReports: (isAllowed: boolean) => void;
  readonly clock: Clock;
  readonly isIos: boolean;
  /** Whether there is an ads service with a form of its own. */
  readonly hasForm: boolean;
  /** Whether there are policies to agree to. */
  readonly hasPolicies: boolean;
  /** Resolves with true when the player has read the notice. */
  readonly showNotice: () => Promise<boolean>;
  /** Answers with "granted", "denied" and the like; with nothing where the phone has no notifications. */
  readonly requestNotifications: () => Promise<string | undefined>;
}

/** What the player agrees to. What they leave unanswered is asked again at the next start. */
export class Consent {
  constructor(private readonly services: ConsentServices) {}

  /** Whether nothing is left to agree to. */
  async isSettled(): Promise<boolean> {
    const { preferences, hasPolicies } = this.services;
    return (!this.usesForm && !hasPolicies) || preferences.read(preferenceKeys.acceptPrivacy);
  }

  /** Asks what there is to ask, then for the phone's own permissions. */
  async settle(): Promise<void> {
    const { preferences, ads, analytics, allowReports, requestNotifications } = this.services;
    const needsForm = this.usesForm && (await this.isFormDue());
    const answer = needsForm ? await this.requestForm() : await this.giveNotice();
    void requestNotifications().then((state) => state && analytics.setUserProperty("push_perm", state));
    // The form has asked for that already.
    if (!needsForm) void this.requestTracking();
    if (answer) {
      const refusal = preferences.write(preferenceKeys.refusedReports, answer === "no");
      await Promise.all([preferences.write(preferenceKeys.acceptPrivacy, true), refusal]);
    }
    // Who has answered at an earlier start is known since this one.
    if (answer || !(await preferences.read(preferenceKeys.acceptPrivacy))) allowReports(answer === "yes");
    if (answer === "yes") await ads.afterAcceptPrivacy();
  }

  private get usesForm(): boolean {
    const { hasForm, remoteConfig } = this.services;
    return hasForm && remoteConfig.read(GdprConfig).type === "admob";
  }

  /** Also after the clock was set back by so much. */
  private async isFormDue(): Promise<boolean> {
    const { preferences, remoteConfig, clock } = this.services;
    const shownAt = await preferences.read(preferenceKeys.latestShownFundingChoicesTime);
    return Math.abs(clock.now() - shownAt) > remoteConfig.read(GdprConfig).checkGapD * day;
  }

  private async requestForm(): Promise<Answer> {
    const { preferences, analytics, ads, clock, isIos } = this.services;
    if (isIos) analytics.logEvent("at_dialog_show");
    const status = await ads.requestGdpr();
    const clearAnswer = clearAnswers.get(status);
    if (status !== notGiven) analytics.setUserProperty("gdpr", clearAnswer ?? "UNKNOWN");
    if (isIos) void this.reportTracking();
    if (status < 0) return undefined;
    await preferences.write(preferenceKeys.latestShownFundingChoicesTime, clock.now());
    return clearAnswer ? "yes" : "no";
  }

  private async giveNotice(): Promise<Answer> {
    const { analytics, ads, clock, showNotice } = this.services;
    if (this.usesForm || (await this.isSettled())) return undefined;
    const status = await ads.checkConsentDialogStatus();
    if (status < 0) return undefined;
    if (status === 0) {
      analytics.logEvent("privacy_dialog_imp");
      if (!(await showNotice())) return undefined;
    }
    await pause(clock, 300);
    return "yes";
  }

  private async requestTracking(): Promise<void> {
    const { tracking, analytics } = this.services;
    if (await tracking.requestATTrackingPermission()) analytics.logEvent("at_dialog_show");
  }

  private async reportTracking(): Promise<void> {
    const { tracking, analytics } = this.services;
    const status = await tracking.getTrackingAuthorizationStatus();
    analytics.logEvent("at_result", { item_name: trackingStates[status] ?? "unknown" });
    if (status === 3) analytics.logEvent("at_granted");
  }
}
