import { Capacitor } from "@capacitor/core";

/** Asks whether the game may remind the player, unless it may already. Only phones can remind. */
export async function requestNotifications(): Promise<string | undefined> {
  if (!Capacitor.isNativePlatform()) return undefined;
  const { LocalNotifications } = await import("@capacitor/local-notifications");
  let { display } = await LocalNotifications.checkPermissions();
  if (display !== "granted") display = (await LocalNotifications.requestPermissions()).display;
  return display === "granted" || display === "denied" ? display : "not_determined";
}
