import { Capacitor, WebPlugin } from "@capacitor/core";
import { ownPlugin } from "./own-plugin";

interface TrackingResult {
  status: number;
  granted: boolean;
}

interface TrackingPlugin {
  initFBAdvertiserTracking(): Promise<{ value?: boolean }>;
  requestATTracking(): Promise<{ value?: boolean }>;
  getTrackingAuthorizationStatus(): Promise<{ value?: number }>;
  addListener(event: "ATTrackingResult", onResult: (result: TrackingResult) => void): Promise<unknown>;
}

class NoTracking extends WebPlugin implements TrackingPlugin {
  initFBAdvertiserTracking = async () => ({});
  requestATTracking = async () => ({});
  getTrackingAuthorizationStatus = async () => ({});
}

const trackingPlugin = ownPlugin<TrackingPlugin>("TrackingAuthorization", new NoTracking());

/** iOS asks the player whether apps may track them. Elsewhere there is nothing to ask. */
export class PlatformDataChannel {
  private readonly asks = Capacitor.getPlatform() === "ios";

  constructor(analytics: {
    logEvent(name: string, parameters: { item_name: number }): void;
    logEventEx(name: string): void;
  }) {
    void trackingPlugin.addListener("ATTrackingResult", ({ status, granted }) => {
      analytics.logEvent("at_result", { item_name: status });
      if (granted) analytics.logEventEx("at_granted");
    });
  }

  async initFBAdvertiserTracking(): Promise<boolean> {
    return this.asks ? ((await trackingPlugin.initFBAdvertiserTracking()).value ?? false) : true;
  }

  async requestATTrackingPermission(): Promise<boolean> {
    return this.asks && ((await trackingPlugin.requestATTracking()).value ?? false);
  }

  /** 0 not determined, 1 restricted, 2 denied, 3 authorised; −1 without an answer. */
  async getTrackingAuthorizationStatus(): Promise<number> {
    return this.asks ? ((await trackingPlugin.getTrackingAuthorizationStatus()).value ?? -1) : 3;
  }
}
