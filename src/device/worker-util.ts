import { Capacitor } from "@capacitor/core";
import type { Moment } from "../base/calendar";
import { type Clock, minute } from "../base/clock";

const ids = { at20: 20, at22: 22 };

const reminder = (id: number, at: Date, title: string, body: string) => ({
  id,
  title,
  body,
  schedule: { at, allowWhileIdle: true },
  // An exact time would need a permission from Android's settings.
  isExactNotification: false,
});

/** Reminds the player of the next day's sign-in reward. Only phones can do that while the app is closed. */
export class WorkerUtil {
  constructor(
    private readonly clock: Clock,
    private readonly settings: { readonly isDebug: boolean },
  ) {}

  /** Replaces the reminders that are still pending. */
  async startSignInNotification(
    title20: string,
    body20: string,
    title22: string,
    body22: string,
  ): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    const { LocalNotifications } = await import("@capacitor/local-notifications");
    // Scheduling would ask for the permission, which is up to the consent flow.
    if ((await LocalNotifications.checkPermissions()).display !== "granted") return;
    const { at20, at22 } = reminderTimes(this.clock.now(), this.settings.isDebug);
    await LocalNotifications.schedule({
      notifications: [reminder(ids.at20, at20, title20, body20), reminder(ids.at22, at22, title22, body22)],
    });
  }

  async cancelSignInNotifications(): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    const { LocalNotifications } = await import("@capacitor/local-notifications");
    await LocalNotifications.cancel({ notifications: Object.values(ids).map((id) => ({ id })) });
  }
}

/** Tomorrow evening at 8 and at 10; in debug mode in 2 and in 10 minutes. */
export function reminderTimes(now: Moment, isDebug: boolean): { at20: Date; at22: Date } {
  const date = new Date(now);
  if (isDebug) {
    return { at20: new Date(date.getTime() + 2 * minute), at22: new Date(date.getTime() + 10 * minute) };
  }
  const tomorrowAt = (hour: number) =>
    new Date(date.getFullYear(), date.getMonth(), date.getDate() + 1, hour);
  return { at20: tomorrowAt(20), at22: tomorrowAt(22) };
}
