import { Capacitor } from "@capacitor/core";
import { deployment } from "./deployment";

export class ShareUtil {
  /** Offers the app's link to the player's friends. A browser that can't share writes a mail. */
  static async shareApp(message: (link: string) => string, subject: string): Promise<void> {
    const landingPage = Capacitor.getPlatform() === "ios" ? "isa" : "asa";
    const text = message(`${deployment.shareSite || location.origin}/${landingPage}`);
    const { Share } = await import("@capacitor/share");
    if ((await Share.canShare()).value) {
      await Share.share({ title: subject, text }).catch(ignoreCancel);
    } else {
      location.assign(`mailto:?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(text)}`);
    }
  }
}

function ignoreCancel(error: unknown): void {
  if (!/cancel|abort/i.test(String(error))) throw error;
}
