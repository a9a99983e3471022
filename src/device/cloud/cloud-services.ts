export type EventParameters = Readonly<Record<string, string | number | boolean>>;

export interface AnalyticsService {
  logEvent(name: string, parameters: EventParameters): void;
  setCurrentScreen(name: string): void;
  setUserId(id: string): void;
  setUserProperty(name: string, value: string): void;
  /** The service's own id of this installation, which says nothing of the device or the player. */
  getAppInstanceId(): Promise<string>;
  setConsents(consents: Readonly<Record<string, boolean>>): Promise<void>;
}

/** A social network's events, which it measures its advertisements by. */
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

/** Tells which advertisement an installation came from. */
export interface AttributionService {
  /** Starts in the production environment, with the phone's own ad attribution handled too. */
  start(appToken: string, socialAppId: string, sessionParameters: EventParameters): void;
  /** The app came to the front, or left it. */
  onResume(): void;
  onPause(): void;
  trackEvent(eventToken: string): void;
  /** `source` is the ads service that says so. */
  trackAdRevenue(source: string, revenue: AdRevenue): void;
  sharePartnerOptions(partner: string, options: Readonly<Record<string, string>>): void;
}

export interface CrashReporter {
  recordError(error: Error, reason?: string): Promise<void>;
}

/** What a push message says to the app, beside what the phone shows. */
export interface PushMessage {
  /** The page that it leads to. */
  readonly uri?: string;
  /** Its label for analytics. */
  readonly cmd?: string;
}

export interface PushService {
  /** The player's answer to whether the game may write to them. */
  allowMessages(isAllowed: boolean): void;
  /**
   * What this device is reached by, as soon as the player allows messages. Whoever knows it can write to them: it
   * belongs in no log.
   */
  getToken(): Promise<string | undefined>;
  /** A message has come while the app is open; the phone doesn't show it. */
  onMessage(listener: (message: PushMessage) => void): void;
  /** The player has tapped a message, and so launched the app or brought it back. */
  onMessageOpenedApp(listener: (message: PushMessage) => void): void;
}

/**
 * The outside services that this build has accounts with. What would go to a missing one stays in the app's own
 * log. None of them lets its troubles out into the app, unless it answers with a promise.
 */
export interface CloudServices {
  readonly analytics?: AnalyticsService;
  readonly social?: SocialEvents;
  readonly attribution?: AttributionService;
  readonly crashReporter?: CrashReporter;
  readonly push?: PushService;
}
