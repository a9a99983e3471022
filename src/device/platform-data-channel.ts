import { Capacitor } from "@capacitor/core";

/** iOS asks the player whether apps may track them. Elsewhere, or without tracking, there is nothing to ask. */
export class PlatformDataChannel {
  private readonly asks =
    Capacitor.getPlatform() === "ios" && Capacitor.isPluginAvailable("AppTrackingTransparency");

  constructor(
    private readonly analytics: {
      logEvent(name: string, parameters: { item_name: number }): void;
      logEventEx(name: string): void;
    },
  ) {}

  /** Passes on whether advertisers may track the player. */
  async initFBAdvertiserTracking(): Promise<boolean> {
    if (!this.asks) return true;
    const { authorized, setAdvertiserTracking, readStatus } = await import("./ios-tracking");
    const isAllowed = (await readStatus()) === authorized;
    await setAdvertiserTracking(isAllowed);
    return isAllowed;
  }

  /** Returns whether the player was asked, which happens only once. */
  async requestATTrackingPermission(): Promise<boolean> {
    if (!this.asks) return false;
    const { authorized, requestPermission } = await import("./ios-tracking");
    const status = await requestPermission();
    if (status !== undefined) this.analytics.logEvent("at_result", { item_name: status });
    if (status === authorized) this.analytics.logEventEx("at_granted");
    // A player who was asked before may have changed their mind in the phone's settings.
    await this.initFBAdvertiserTracking();
    return status !== undefined;
  }

  /** 0 not determined, 1 restricted, 2 denied, 3 authorised; −1 if the phone doesn't answer. */
  async getTrackingAuthorizationStatus(): Promise<number> {
    return this.asks ? (await import("./ios-tracking")).readStatus() : 3;
  }
}
