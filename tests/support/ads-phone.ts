import { vi } from "vitest";
import type { AdsServices } from "../../src/ads/ads-manager";
import { Injector } from "../../src/base/injector";
import { TimerUtil } from "../../src/base/timer-util";
import { type ConfigRecord, parseConfig } from "../../src/config/config-record";
import type { RemoteConfigUtils } from "../../src/config/remote-config-utils";
import type { AnalyticsService } from "../../src/device/cloud/cloud-services";
import { RouteStore } from "../../src/navigation/route-store";
import { AnalyticsUtil } from "../../src/reporting/analytics-util";
import { emptyRoutes } from "./empty-routes";
import { ManualClock } from "./manual-clock";
import { failTest, preferencesOn } from "./preferences-on";

export const settle = () => new Promise(setImmediate);

/** A phone's services for ads. `configs` is the remote configuration, as JSON by key. Reported errors fail the test. */
export function adsPhone(configs: Readonly<Record<string, string>> = {}) {
  const clock = new ManualClock();
  const events: string[] = [];
  const listener = { logEvent: (name: string) => void events.push(name), getAppInstanceId: async () => "" };
  const trackAdRevenue = vi.fn();
  const services: AdsServices = {
    clock,
    timers: new TimerUtil(clock, failTest),
    analytics: new AnalyticsUtil({ analytics: listener as unknown as AnalyticsService }),
    preferences: preferencesOn(undefined, clock),
    remoteConfig: {
      read: ({ key, schema }: ConfigRecord<unknown>) => parseConfig(schema, configs[key] ?? "{}"),
    } as RemoteConfigUtils,
    settings: { noRewardAd: false },
    tracking: { initFBAdvertiserTracking: async () => true, getTrackingAuthorizationStatus: async () => 3 },
    consents: { refreshConsents: async () => "" },
    attribution: { trackAdRevenue },
    reportError: failTest,
  };
  const routes = Injector.singleton(RouteStore, emptyRoutes(clock));
  const wait = async (milliseconds: number, step = 500) => {
    for (let passed = 0; passed < milliseconds; passed += step) {
      clock.wind(step);
      await settle();
    }
  };
  return { clock, services, events, routes, wait, trackAdRevenue };
}
