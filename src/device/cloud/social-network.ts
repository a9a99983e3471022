/*
 * Forwards events and purchases to the Facebook plugin, and applies the player's consent to it. On
 * Android, `allow` also sets advertiser tracking, and does so before it initialises the events.
 */
import { Capacitor } from "@capacitor/core";
import { FacebookAnalytics } from "@capgo/capacitor-facebook-analytics";
import type { EventParameters, SocialEvents } from "./cloud-services";
import type { Switchable } from "./consent-gated-service";

export class SocialNetwork implements SocialEvents, Switchable {
  async allow(isAllowed: boolean): Promise<void> {
    // iOS asks players itself: `ios-tracking.ts` passes on their answer.
    if (Capacitor.getPlatform() === "android") {
      await (isAllowed
        ? FacebookAnalytics.enableAdvertiserTracking()
        : FacebookAnalytics.disableAdvertiserTracking());
    }
    // Awaited after the tracking switch, so a failure there rejects `allow` before anything is
    // initialised.
    if (isAllowed) await FacebookAnalytics.initAppEvents();
  }

  logEvent = (event: string, params: EventParameters, valueToSum?: number) =>
    FacebookAnalytics.logEvent({ event, params, valueToSum });

  logPurchase = (amount: number, currency: string, params: EventParameters) =>
    FacebookAnalytics.logPurchase({ amount, currency, params });
}
