import { Capacitor } from "@capacitor/core";
import { FacebookAnalytics } from "@capgo/capacitor-facebook-analytics";
import { AppTrackingTransparency } from "capacitor-plugin-app-tracking-transparency";

/** The answers of iOS, by their numbers. */
const states = ["notDetermined", "restricted", "denied", "authorized"];

export const authorized = states.indexOf("authorized");

export const readStatus = async (): Promise<number> =>
  states.indexOf((await AppTrackingTransparency.getStatus()).status);

/** Returns the player's answer, or `undefined` if they had been asked before. */
export async function requestPermission(): Promise<number | undefined> {
  if ((await readStatus()) !== states.indexOf("notDetermined")) return undefined;
  return states.indexOf((await AppTrackingTransparency.requestPermission()).status);
}

/** Tells the social network's events whether advertisers may track the player. */
export async function setAdvertiserTracking(isAllowed: boolean): Promise<void> {
  if (!Capacitor.isPluginAvailable("FacebookAnalytics")) return;
  await (isAllowed
    ? FacebookAnalytics.enableAdvertiserTracking()
    : FacebookAnalytics.disableAdvertiserTracking());
}
