import { Capacitor } from "@capacitor/core";

/** Tells of each reminder that the player taps, also of the one that launched the app. */
export async function onReminderTap(listener: () => void): Promise<void> {
  if (!Capacitor.isNativePlatform()) return;
  const { LocalNotifications } = await import("@capacitor/local-notifications");
  await LocalNotifications.addListener("localNotificationActionPerformed", listener);
}
