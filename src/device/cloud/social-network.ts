import { FacebookAnalytics } from "@capgo/capacitor-facebook-analytics";
import type { EventParameters, SocialEvents } from "./cloud-services";
import type { Switchable } from "./held-service";

export class SocialNetwork implements SocialEvents, Switchable {
  async allow(isAllowed: boolean): Promise<void> {
    if (!isAllowed) return FacebookAnalytics.disableAdvertiserTracking();
    await FacebookAnalytics.enableAdvertiserTracking();
    await FacebookAnalytics.initAppEvents();
  }

  logEvent = (event: string, params: EventParameters, valueToSum?: number) =>
    FacebookAnalytics.logEvent({ event, params, valueToSum });

  logPurchase = (amount: number, currency: string, params: EventParameters) =>
    FacebookAnalytics.logPurchase({ amount, currency, params });
}
