/*
 * Sends analytics to Firebase through the Capacitor plugin, on phones and in browsers. In a
 * browser the Firebase app and its analytics are first set up when the player consents; a phone
 * counts as started from the beginning. `allow` has to come before the other calls, which don't
 * check for a start themselves; the consent gate sees to that order.
 */
import { Capacitor } from "@capacitor/core";
import { ConsentStatus, ConsentType, FirebaseAnalytics } from "@capacitor-firebase/analytics";
import { withTimeout } from "../../base/with-timeout";
import type { AnalyticsService, EventParameters } from "./cloud-services";
import type { Switchable } from "./consent-gated-service";

/**
 * Maps the consent names that callers use to the plugin's types.
 */
const consentTypes: Readonly<Record<string, ConsentType>> = {
  ad_storage: ConsentType.AdStorage,
  analytics_storage: ConsentType.AnalyticsStorage,
  ad_personalization: ConsentType.AdPersonalization,
  ad_user_data: ConsentType.AdUserData,
};

export class FirebaseAnalyticsService implements AnalyticsService, Switchable {
  /**
   * True at once on phones, so that even a first refusal there reaches `setEnabled`.
   */
  private isStarted = Capacitor.isNativePlatform();

  async allow(isAllowed: boolean): Promise<void> {
    // Runs at most once per successful start; consenting again after a refusal only enables the
    // service.
    if (isAllowed && !this.isStarted) await this.startInBrowser();
    // If the service never ran in this browser, there is nothing to stop.
    if (this.isStarted) await FirebaseAnalytics.setEnabled({ enabled: isAllowed });
  }

  logEvent = (name: string, params: EventParameters) => FirebaseAnalytics.logEvent({ name, params });

  setCurrentScreen = (screenName: string) => FirebaseAnalytics.setCurrentScreen({ screenName });

  setUserId = (userId: string) => FirebaseAnalytics.setUserId({ userId });

  setUserProperty = (key: string, value: string) => FirebaseAnalytics.setUserProperty({ key, value });

  /** Browsers have none, and a phone may never answer: callers then continue without it. */
  async getAppInstanceId(): Promise<string> {
    if (!Capacitor.isNativePlatform()) return "";
    // No answer in time and an answer without an id both become an empty string.
    return (await withTimeout(FirebaseAnalytics.getAppInstanceId()))?.appInstanceId ?? "";
  }

  async setConsents(consents: Readonly<Record<string, boolean>>): Promise<void> {
    for (const [name, isGiven] of Object.entries(consents)) {
      // Names outside the table give `undefined` and are skipped, so callers may pass consents
      // that Firebase doesn't know.
      const type = consentTypes[name];
      const status = isGiven ? ConsentStatus.Granted : ConsentStatus.Denied;
      if (type) await FirebaseAnalytics.setConsent({ type, status });
    }
  }

  private async startInBrowser(): Promise<void> {
    // Loaded only here, so phones and players who refuse never fetch the web libraries.
    const [{ startFirebase }, { initializeAnalytics }, { getApp }] = await Promise.all([
      import("./firebase-app"),
      import("firebase/analytics"),
      import("firebase/app"),
    ]);
    // Must come first, because `getApp` throws while there is no app.
    startFirebase();
    // The app reports its pages itself.
    initializeAnalytics(getApp(), { config: { send_page_view: false } });
    // Set last: if an import or the setup throws, the service still counts as not started.
    this.isStarted = true;
  }
}
