/*
 * Passes events, ad revenue and partner options to the Adjust plugin it is given. `start` sets up
 * the session and then resolves one shared promise that event and revenue reports wait for, so
 * reports made earlier go out once the SDK has been initialised. If `start` is never called, those
 * reports stay pending. `allow` switches the plugin on or off without waiting for that promise.
 */
import type { AdRevenue, AttributionService, EventParameters } from "./cloud-services";
import type { Switchable } from "./consent-gated-service";

/** What `com.adjust.sdk` adds to the window of a phone's app. Its methods return nothing. */
export interface AttributionPlugin {
  readonly Adjust: {
    enable(): void;
    disable(): void;
    addGlobalCallbackParameter(key: string, value: string): void;
    initSdk(configuration: object): void;
    trackEvent(event: object): void;
    trackAdRevenue(revenue: object): void;
    trackThirdPartySharing(options: object): void;
  };
  readonly AdjustConfig: new (appToken: string, environment: "production") => { fbAppId: string };
  readonly AdjustEvent: new (eventToken: string) => object;
  readonly AdjustAdRevenue: new (
    source: string,
  ) => {
    setRevenue(amount: number, currency: string): void;
    setAdRevenueNetwork(name: string): void;
    setAdRevenueUnit(name: string): void;
    setAdRevenuePlacement(name: string): void;
  };
  readonly AdjustThirdPartySharing: new (
    isEnabled: null,
  ) => { addGranularOption(partner: string, key: string, value: string): void };
}

export class InstallAttribution implements AttributionService, Switchable {
  /**
   * Must stay above `hasStarted`: that promise's executor assigns it at once, while the fields are
   * being set up. Where class fields are defined natively, a declaration further down would reset
   * it to `undefined`.
   */
  private begin!: () => void;
  /** The service loses what it is sent before it has started. */
  private readonly hasStarted = new Promise<void>((resolve) => {
    this.begin = resolve;
  });

  constructor(private readonly plugin: AttributionPlugin) {}

  async allow(isAllowed: boolean): Promise<void> {
    const { Adjust } = this.plugin;
    if (isAllowed) Adjust.enable();
    else Adjust.disable();
  }

  /** The phone's own ad attribution is on by default. */
  start(appToken: string, socialAppId: string, sessionParameters: EventParameters): void {
    const { Adjust, AdjustConfig } = this.plugin;
    // Set before `initSdk`, so that the parameters are in place for whatever the SDK sends as it
    // starts. Numbers become texts: 3 is passed as "3".
    for (const [key, value] of Object.entries(sessionParameters))
      Adjust.addGlobalCallbackParameter(key, String(value));
    const configuration = new AdjustConfig(appToken, "production");
    configuration.fbAppId = socialAppId;
    Adjust.initSdk(configuration);
    // Comes last because it releases the waiting reports. Calling it again has no effect, as a
    // promise settles only once.
    this.begin();
  }

  /** The plugin tracks the app's lifecycle itself. */
  onResume(): void {}
  onPause(): void {}

  async trackEvent(eventToken: string): Promise<void> {
    await this.hasStarted;
    this.plugin.Adjust.trackEvent(new this.plugin.AdjustEvent(eventToken));
  }

  async trackAdRevenue(source: string, { revenue, network, unit, placement }: AdRevenue): Promise<void> {
    await this.hasStarted;
    const report = new this.plugin.AdjustAdRevenue(source);
    report.setRevenue(revenue, "USD");
    report.setAdRevenueNetwork(network);
    report.setAdRevenueUnit(unit);
    report.setAdRevenuePlacement(placement);
    this.plugin.Adjust.trackAdRevenue(report);
  }

  sharePartnerOptions(partner: string, options: Readonly<Record<string, string>>): void {
    const sharing = new this.plugin.AdjustThirdPartySharing(null);
    for (const [key, value] of Object.entries(options)) sharing.addGranularOption(partner, key, value);
    this.plugin.Adjust.trackThirdPartySharing(sharing);
  }
}
