import { Capacitor } from "@capacitor/core";

/** Lets the player rate the app in the phone's store. Browsers have none. */
export async function rateApp(): Promise<void> {
  if (!Capacitor.isNativePlatform()) return;
  const { InAppReview } = await import("@capacitor-community/in-app-review");
  await InAppReview.requestReview();
}
