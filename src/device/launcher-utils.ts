import { Capacitor } from "@capacitor/core";
import { deployment } from "./deployment";

export class LauncherUtils {
  /** Opens a page on top of the app, or outside of it. In a browser both mean a new tab. */
  static async launchURL(url: string, inApp = true): Promise<void> {
    const isNative = Capacitor.isNativePlatform();
    if (inApp && isNative) {
      const { Browser } = await import("@capacitor/browser");
      return Browser.open({ url });
    }
    const page = url ? window.open(url, "_blank") : null;
    if (page) page.opener = null;
    // A phone's web view passes the address on to the system, and may return no window.
    else if (!url || !isNative) throw new Error(`Could not launch ${url}`);
  }

  static launchTranslatorUrl(): Promise<void> {
    return LauncherUtils.launchURL(deployment.translatorForm, false);
  }
}
