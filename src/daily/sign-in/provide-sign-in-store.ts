/*
 * Builds the sign-in store on the app's services, with a function for scheduling reminders, and
 * has followDays refresh it when the date may have changed.
 */
import { Injector } from "../../base/injector";
import { NotificationConfig } from "../../config/records/app-configs";
import { WorkerUtil } from "../../device/worker-util";
import { type AppServices, appServices } from "../../services/app-services";
import { S } from "../../texts/s";
import { followDays } from "../follow-days";
import { SignInStore } from "./sign-in-store";

export const provideSignInStore = (): SignInStore =>
  Injector.provideOnce(SignInStore, () => {
    const services = appServices();
    // A failure to schedule ends in reportError and doesn't reach the store.
    const remindOf = (coins: number) => remind(services, coins).catch(services.reportError);
    return followDays(new SignInStore({ ...services, remind: remindOf }));
  });

/** Replaces today's reminders with tomorrow's. */
async function remind({ clock, settings, remoteConfig }: AppServices, coins: number): Promise<void> {
  const worker = new WorkerUtil(clock, settings);
  // Cancelling comes before the config is read, so switching signIn off there also removes
  // reminders that are already scheduled.
  await worker.cancelSignInNotifications();
  if (!remoteConfig.read(NotificationConfig).signIn) return;
  await worker.startSignInNotification(
    S.sign_in_notification_1,
    S.sign_in_notification_body_1,
    S.sign_in_notification_2,
    S.sign_in_notification_body_2(coins),
  );
}
