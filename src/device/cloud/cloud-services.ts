export type EventParameters = Readonly<Record<string, string | number | boolean>>;

export interface AnalyticsService {
  logEvent(name: string, parameters: EventParameters): void;
  setCurrentScreen(name: string): void;
  setUserId(id: string): void;
  setUserProperty(name: string, value: string): void;
  /** The service's own id of this installation, which identifies neither the device nor the player. */
  getAppInstanceId(): Promise<string>;
  setConsents(consents: Readonly<Record<string, boolean>>): Promise<void>;
}

/** Events for a social network, which measures its advertisements by them. */
export interface SocialEvents {
  logEvent(name: string, parameters: EventParameters, valueToSum?: number): void;
  logPurchase(amount: number, currency: string, parameters: EventParameters): void;
}

/** What one ad brought in, in US dollars. */
export interface AdRevenue {
  readonly revenue: number;
  readonly network: string;
  readonly unit: string;
  readonly placement: string;
}

/** Finds out which advertisement an installation came from. */
export interface AttributionService {
  /** Starts in the production environment, including the phone's own ad attribution. */
  start(appToken: string, socialAppId: string, sessionParameters: EventParameters): void;
  /** The app came to the foreground, or left it. */
  onResume(): void;
  onPause(): void;
  trackEvent(eventToken: string): void;
  /** `source` is the ads service that reports it. */
  trackAdRevenue(source: string, revenue: AdRevenue): void;
  sharePartnerOptions(partner: string, options: Readonly<Record<string, string>>): void;
}

export interface CrashReporter {
  recordError(error: Error, reason?: string): Promise<void>;
}

/** What a push message tells the app, besides what the phone shows. */
export interface PushMessage {
  /** The page that it opens. */
  readonly uri?: string;
  /** Its label for analytics. */
  readonly cmd?: string;
}

export interface PushService {
  /** Passes on whether the player allows messages. */
  allowMessages(isAllowed: boolean): void;
  /**
   * The token for sending messages to this device, as soon as the player allows them. Anyone who has it can write to
   * the player, so never log it.
   */
  getToken(): Promise<string | undefined>;
  /** Called when a message arrives while the app is open; the phone doesn't show it. */
  onMessage(listener: (message: PushMessage) => void): void;
  /** Called when the player has tapped a message, which launched the app or brought it back. */
  onMessageOpenedApp(listener: (message: PushMessage) => void): void;
}

/**
 * The outside services that this build has accounts with. Calls for a missing one go only to the app's own log. Their
 * errors never reach the app, except through a returned promise.
 */
export interface CloudServices {
  readonly analytics?: AnalyticsService;
  readonly social?: SocialEvents;
  readonly attribution?: AttributionService;
  readonly crashReporter?: CrashReporter;
  readonly push?: PushService;
}
