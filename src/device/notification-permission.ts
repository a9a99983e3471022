import { Capacitor } from "@capacitor/core";

/** The names that analytics uses for the answers of phones and browsers. */
const answers = new Map([
  ["granted", "granted"],
  ["denied", "denied"],
  ["provisional", "provisional"],
  ["prompt", "not_determined"],
  ["prompt-with-rationale", "not_determined"],
  ["default", "not_determined"],
]);

/** Asks whether the game may notify the player, if it has anything to send. Browsers have no reminders. */
export async function requestNotifications(
  hasPush: boolean,
  hasReminders: boolean,
): Promise<string | undefined> {
  const isPhone = Capacitor.isNativePlatform();
  if (!(isPhone ? hasPush || hasReminders : hasPush && "Notification" in window)) return undefined;
  return answers.get(await (isPhone ? askOnPhone() : askInBrowser())) ?? "unknown";
}

async function askOnPhone(): Promise<string> {
  const { LocalNotifications } = await import("@capacitor/local-notifications");
  const { display } = await LocalNotifications.checkPermissions();
  return display === "granted" ? display : (await LocalNotifications.requestPermissions()).display;
}

/** Browsers only show the question right after a touch. */
async function askInBrowser(): Promise<string> {
  if (Notification.permission !== "default") return Notification.permission;
  if (!navigator.userActivation?.isActive) {
    await new Promise((resolve) => window.addEventListener("click", resolve, { once: true, capture: true }));
  }
  return Notification.requestPermission();
}
