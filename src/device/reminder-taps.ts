import { Capacitor } from "@capacitor/core";

/** Calls back for each reminder that the player taps, including the one that launched the app. */
export async function onReminderTap(listener: () => void): Promise<void> {
  if (!Capacitor.isNativePlatform()) return;
  const { LocalNotifications } = await import("@capacitor/local-notifications");
  await LocalNotifications.addListener("localNotificationActionPerformed", listener);
}
