import { Capacitor } from "@capacitor/core";
import { when } from "mobx";
import { AdsStore } from "../ads/ads-store";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { provideChallengeStore } from "../challenge/provide-challenge-store";
import { RemoteConfigUtils } from "../config/remote-config-utils";
import { AppLifecycle } from "../device/app-lifecycle";
import { deployment } from "../device/deployment";
import { requestNotifications } from "../device/notification-permission";
import { PlatformDataChannel } from "../device/platform-data-channel";
import { Consent } from "../home/consent";
import { Greetings } from "../home/greetings";
import { hasPolicies } from "../home/policy-pages";
import { showPrivacyDialog } from "../home/privacy-dialog";
import { routePaths } from "../navigation/route-paths";
import { RouteStore } from "../navigation/route-store";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { homeParts } from "./home-parts";

/** What a player meets at home by itself: first the question for their consent, then what greets them. */
export async function welcome(): Promise<void> {
  const app = Injector.provide(AppLifecycle);
  const routes = Injector.provide(RouteStore);
  const challenge = provideChallengeStore();
  const isAtHome = () =>
    app.state === "resumed" &&
    routes.top?.isSamePath(routePaths.home.base) === true &&
    !challenge.isCelebrating;
  const services = {
    isAtHome,
    preferences: Injector.provide(SharedPreferenceHelper),
    remoteConfig: Injector.provide(RemoteConfigUtils),
    analytics: Injector.provide(AnalyticsUtil),
    ads: Injector.provide(AdsStore),
    clock: systemClock,
    reportError: Injector.provide(CrashlyticsUtils).recordError,
  };
  const consent = new Consent({
    ...services,
    tracking: Injector.provide(PlatformDataChannel),
    isIos: Capacitor.getPlatform() === "ios",
    hasForm: deployment.ads === "mediation",
    hasPolicies,
    showNotice: showPrivacyDialog,
    requestNotifications,
  });
  // Nobody is asked in the middle of a game.
  await when(isAtHome);
  await consent.settle();
  // Whoever asks for it earlier finds nothing: the first games go by without greetings.
  Injector.singleton(Greetings, new Greetings(homeParts, { ...services, consent })).begin();
}
