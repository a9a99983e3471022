import type { AdsStore } from "../ads/ads-store";
import { type Clock, day, pause } from "../base/clock";
import type { ReportError } from "../base/report-error";
import { GdprConfig } from "../config/records/app-configs";
import type { RemoteConfigUtils } from "../config/remote-config-utils";
import type { PlatformDataChannel } from "../device/platform-data-channel";
import type { AnalyticsUtil } from "../reporting/analytics-util";
import { preferenceKeys } from "../storage/preference-keys";
import type { SharedPreferenceHelper } from "../storage/shared-preference-helper";

/** The status values of the ads service's form if the player has agreed, or needn't. */
const clearAnswers = new Map([
  [3, "EXPLICIT_YES"],
  [2, "GDPR_NOT_APPLIES"],
]);
const notGiven = 1;

/** Both are answers. Only without one, the player is asked again. */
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
  /** Tells the outside services whether they may start. */
  readonly allowReports: (isAllowed: boolean) => void;
  readonly clock: Clock;
  readonly isIos: boolean;
  /** Whether there is an ads service with a consent form. */
  readonly hasForm: boolean;
  /** Whether there are policies to agree to. */
  readonly hasPolicies: boolean;
  /** Resolves to true when the player has read the notice. */
  readonly showNotice: () => Promise<boolean>;
  /** Resolves to "granted", "denied" and so on, or to `undefined` if there is nothing to notify about. */
  readonly requestNotifications: () => Promise<string | undefined>;
  readonly reportError: ReportError;
}

/** Asks for the player's consent. Questions that they leave unanswered are asked again at the next start. */
export class Consent {
  constructor(private readonly services: ConsentServices) {}

  /** Whether the player needn't agree to anything any more. */
  async isSettled(): Promise<boolean> {
    const { preferences, hasPolicies } = this.services;
    return (!this.usesForm && !hasPolicies) || preferences.read(preferenceKeys.acceptPrivacy);
  }

  /** Shows the consent form or the notice, then requests the phone's own permissions. */
  async settle(): Promise<void> {
    const { preferences, ads, clock, allowReports, isIos } = this.services;
    const needsForm = this.usesForm && (await this.isFormDue());
    const answer = needsForm ? await this.requestForm() : await this.giveNotice();
    const permissions = this.requestPermissions(needsForm);
    // Nothing may start before iOS has asked about tracking. On other systems an answer may never come.
    if (isIos) await permissions;
    if (answer) {
      await Promise.all([
        needsForm && preferences.write(preferenceKeys.latestShownFundingChoicesTime, clock.now()),
        preferences.write(preferenceKeys.refusedReports, answer === "no"),
        // The phones' native code waits for this one, and then reads the previous one.
        preferences.write(preferenceKeys.acceptPrivacy, true),
      ]);
    }
    // An answer from an earlier run was already passed on at the start of this one.
    if (answer || !(await preferences.read(preferenceKeys.acceptPrivacy))) allowReports(answer === "yes");
    if (answer === "yes") await ads.afterAcceptPrivacy();
  }

  private get usesForm(): boolean {
    const { hasForm, remoteConfig } = this.services;
    return hasForm && remoteConfig.read(GdprConfig).type === "admob";
  }

  /** Also due if the clock was set back by more than the interval. */
  private async isFormDue(): Promise<boolean> {
    const { preferences, remoteConfig, clock } = this.services;
    const shownAt = await preferences.read(preferenceKeys.latestShownFundingChoicesTime);
    return Math.abs(clock.now() - shownAt) > remoteConfig.read(GdprConfig).checkGapD * day;
  }

  private async requestForm(): Promise<Answer> {
    const { analytics, ads, isIos } = this.services;
    // On iOS, the form also asks about tracking.
    if (isIos) analytics.logEvent("at_dialog_show");
    const status = await ads.requestGdpr();
    const clearAnswer = clearAnswers.get(status);
    if (status !== notGiven) analytics.setUserProperty("gdpr", clearAnswer ?? "UNKNOWN");
    if (status < 0) return undefined;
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

  private async requestPermissions(isAfterForm: boolean): Promise<void> {
    const { analytics, clock, requestNotifications, reportError, isIos } = this.services;
    const state = await requestNotifications().catch(reportError);
    if (state) {
      analytics.setUserProperty("push_perm", state);
      // iOS drops a question that comes while another is closing.
      await pause(clock, 500);
    }
    if (isIos) await this.requestTracking(isAfterForm).catch(reportError);
  }

  private async requestTracking(isAfterForm: boolean): Promise<void> {
    const { tracking, analytics } = this.services;
    if (await tracking.requestATTrackingPermission()) {
      if (!isAfterForm) analytics.logEvent("at_dialog_show");
    } else if (isAfterForm) {
      // The form may have asked that itself.
      const status = await tracking.getTrackingAuthorizationStatus();
      analytics.logEvent("at_result", { item_name: trackingStates[status] ?? "unknown" });
      if (status === 3) analytics.logEvent("at_granted");
    }
  }
}
