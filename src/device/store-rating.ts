import { Capacitor } from "@capacitor/core";

/** Browsers have no store. */
export const hasStore = (): boolean => Capacitor.isNativePlatform();

/** Lets the player rate the app in the phone's store. */
export async function rateApp(): Promise<void> {
  if (!hasStore()) return;
  const { InAppReview } = await import("@capacitor-community/in-app-review");
  await InAppReview.requestReview();
}
