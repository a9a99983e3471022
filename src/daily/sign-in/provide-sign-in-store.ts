import { systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import { NotificationConfig } from "../../config/records/app-configs";
import { RemoteConfigUtils } from "../../config/remote-config-utils";
import { SettingStore } from "../../config/setting-store";
import { WorkerUtil } from "../../device/worker-util";
import { CoinStore } from "../../economy/coin-store";
import { AnalyticsUtil } from "../../reporting/analytics-util";
import { CrashlyticsUtils } from "../../reporting/crashlytics-utils";
import { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import { S } from "../../texts/s";
import { followDays } from "../follow-days";
import { SignInStore } from "./sign-in-store";

export const provideSignInStore = (): SignInStore =>
  Injector.provideOnce(SignInStore, () =>
    followDays(
      new SignInStore({
        preferences: Injector.provide(SharedPreferenceHelper),
        coins: Injector.provide(CoinStore),
        analytics: Injector.provide(AnalyticsUtil),
        clock: systemClock,
        remind: (coins) => remind(coins).catch(Injector.provide(CrashlyticsUtils).recordError),
      }),
    ),
  );

/** Today's reminders have done their work; tomorrow has its own. */
async function remind(coins: number): Promise<void> {
  const worker = new WorkerUtil(systemClock, Injector.provide(SettingStore));
  await worker.cancelSignInNotifications();
  if (!Injector.provide(RemoteConfigUtils).read(NotificationConfig).signIn) return;
  await worker.startSignInNotification(
    S.sign_in_notification_1,
    S.sign_in_notification_body_1,
    S.sign_in_notification_2,
    S.sign_in_notification_body_2(coins),
  );
}
