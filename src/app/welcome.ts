import { Capacitor } from "@capacitor/core";
import { when } from "mobx";
import { Injector } from "../base/injector";
import { provideChallengeStore } from "../challenge/provide-challenge-store";
import { NotificationConfig } from "../config/records/app-configs";
import { chestsGreeting } from "../daily/chests/chests-greeting";
import { signInGreeting } from "../daily/sign-in/sign-in-greeting";
import { deployment } from "../device/deployment";
import { requestNotifications } from "../device/notification-permission";
import { PlatformDataChannel } from "../device/platform-data-channel";
import { onReminderTap } from "../device/reminder-taps";
import { Consent } from "../home/consent";
import { Greetings } from "../home/greetings";
import { hasPolicies } from "../home/policy-pages";
import { showPrivacyDialog } from "../home/privacy-dialog";
import { routePaths } from "../navigation/route-paths";
import { RouteStore } from "../navigation/route-store";
import { RouteUtils } from "../navigation/route-utils";
import { appServices } from "../services/app-services";
import { grantBetaProps } from "../tutorial/newbie-reward";
import { isAtHome } from "./at-home";
import { cloud } from "./cloud";

/** Opens the dialogs that come by themselves at home: first the question for consent, then the daily greetings. */
export async function welcome(): Promise<void> {
  const services = appServices();
  const goHome = () => void Injector.provide(RouteUtils).push(routePaths.home.path());
  onReminderTap(goHome).catch((error) => services.reportError(error, "Reminders can't lead home"));
  const sources = {
    ...services,
    routes: Injector.provide(RouteStore),
    challenge: provideChallengeStore(),
  };
  const isHomeSeen = () => isAtHome(sources);
  const consent = new Consent({
    ...services,
    allowReports: cloud.allow,
    tracking: new PlatformDataChannel(services.analytics),
    isIos: Capacitor.getPlatform() === "ios",
    hasForm: deployment.ads === "mediation",
    hasPolicies,
    showNotice: showPrivacyDialog,
    async requestNotifications() {
      const hasReminders = services.remoteConfig.read(NotificationConfig).signIn;
      const state = await requestNotifications(cloud.push !== undefined, hasReminders);
      cloud.push?.allowMessages(state === "granted");
      return state;
    },
  });
  services.analytics.logEvent("daily_prompt_should_show");
  // Don't interrupt a game.
  await when(isHomeSeen);
  await consent.settle();
  void grantBetaProps(services);
  // Registered only now, so that no greeting follows the games before.
  const greetings = [chestsGreeting(services.remoteConfig), signInGreeting(consent, services.ads)];
  Injector.singleton(Greetings, new Greetings(greetings, { ...services, isAtHome: isHomeSeen })).begin();
}
