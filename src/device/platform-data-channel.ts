import { Capacitor } from "@capacitor/core";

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

  /** Passes on whether advertisers may follow the player. */
  async initFBAdvertiserTracking(): Promise<boolean> {
    if (!this.asks) return true;
    const { authorized, passOn, readStatus } = await import("./ios-tracking");
    const isAllowed = (await readStatus()) === authorized;
    await passOn(isAllowed);
    return isAllowed;
  }

  /** Answers whether the player was asked: that happens once. */
  async requestATTrackingPermission(): Promise<boolean> {
    if (!this.asks) return false;
    const { authorized, requestPermission } = await import("./ios-tracking");
    const status = await requestPermission();
    if (status !== undefined) this.analytics.logEvent("at_result", { item_name: status });
    if (status === authorized) this.analytics.logEventEx("at_granted");
    // Who was asked before may have changed their mind in the phone's settings.
    await this.initFBAdvertiserTracking();
    return status !== undefined;
  }

  /** 0 not determined, 1 restricted, 2 denied, 3 authorised; −1 without an answer. */
  async getTrackingAuthorizationStatus(): Promise<number> {
    return this.asks ? (await import("./ios-tracking")).readStatus() : 3;
  }
}
