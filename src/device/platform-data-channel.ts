import { Capacitor } from "@capacitor/core";

/** What iOS answers, by the numbers that it has for them. */
const states = ["notDetermined", "restricted", "denied", "authorized"];
const isAuthorized = (status: number) => status === states.indexOf("authorized");

/** iOS asks the player whether apps may track them. Elsewhere, and in an app that tracks nobody, there is nothing to ask. */
export class PlatformDataChannel {
  private readonly asks =
    Capacitor.getPlatform() === "ios" && Capacitor.isPluginAvailable("AppTrackingTransparency");

  constructor(
    private readonly analytics: {
      logEvent(name: string, parameters: { item_name: number }): void;
      logEventEx(name: string): void;
    },
  ) {}

  /** Passes on to the social network's events whether advertisers may follow the player. */
  async initFBAdvertiserTracking(): Promise<boolean> {
    if (!this.asks) return true;
    const isAllowed = isAuthorized(await this.getTrackingAuthorizationStatus());
    if (Capacitor.isPluginAvailable("FacebookAnalytics")) {
      const { FacebookAnalytics } = await import("@capgo/capacitor-facebook-analytics");
      await (isAllowed
        ? FacebookAnalytics.enableAdvertiserTracking()
        : FacebookAnalytics.disableAdvertiserTracking());
    }
    return isAllowed;
  }

  /** Answers whether the player was asked: that happens once. */
  async requestATTrackingPermission(): Promise<boolean> {
    if (!this.asks || (await this.getTrackingAuthorizationStatus()) !== 0) return false;
    const { AppTrackingTransparency } = await import("capacitor-plugin-app-tracking-transparency");
    const status = states.indexOf((await AppTrackingTransparency.requestPermission()).status);
    this.analytics.logEvent("at_result", { item_name: status });
    if (isAuthorized(status)) this.analytics.logEventEx("at_granted");
    await this.initFBAdvertiserTracking();
    return true;
  }

  /** 0 not determined, 1 restricted, 2 denied, 3 authorised; −1 without an answer. */
  async getTrackingAuthorizationStatus(): Promise<number> {
    if (!this.asks) return 3;
    const { AppTrackingTransparency } = await import("capacitor-plugin-app-tracking-transparency");
    return states.indexOf((await AppTrackingTransparency.getStatus()).status);
  }
}
