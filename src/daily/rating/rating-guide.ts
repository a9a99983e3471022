import { Capacitor } from "@capacitor/core";
import { type Clock, day } from "../../base/clock";
import type { ReportError } from "../../base/report-error";
import type { AnalyticsUtil } from "../../reporting/analytics-util";
import { Log } from "../../reporting/log";
import { preferenceKeys } from "../../storage/preference-keys";
import type { SharedPreferenceHelper } from "../../storage/shared-preference-helper";

interface RatingServices {
  readonly preferences: Pick<SharedPreferenceHelper, "read" | "write">;
  readonly analytics: Pick<AnalyticsUtil, "logEvent" | "logEventEx">;
  readonly clock: Clock;
  /** Resolves with the number of stars, or `undefined` if the player gives none. */
  readonly askForStars: () => Promise<number | undefined>;
  readonly thank: () => Promise<void>;
  readonly rateApp: () => Promise<unknown>;
  readonly reportError: ReportError;
}

/** In milliseconds. */
const firstQuestionAfter = day;
const nextQuestionAfter = 7 * day;

const platforms: Readonly<Record<string, string>> = { ios: "i", android: "a" };

/**
 * Asks the player how many stars the game deserves: not on their first day, and at most once a week. A player who gives
 * five is sent to the store and never asked again. Returns whether the question was due.
 */
export async function startRatingGuide(services: RatingServices): Promise<boolean> {
  const { preferences, analytics, clock, askForStars, thank, rateApp, reportError } = services;
  const now = clock.now();
  const [isDone, installedAt, lastPopAt = 0] = await Promise.all([
    preferences.read(preferenceKeys.isRatingDone),
    preferences.read(preferenceKeys.firstInstallTime),
    preferences.read(preferenceKeys.ratingLastPopAt),
  ]);
  if (isDone || now - installedAt < firstQuestionAfter || now - lastPopAt < nextQuestionAfter) {
    Log.d(`rating done:${isDone} firstInstallTime:${installedAt} lastPopTime:${lastPopAt}`, "Daily");
    return false;
  }

  void preferences.write(preferenceKeys.ratingLastPopAt, now);
  const platform = Capacitor.getPlatform();
  analytics.logEvent(`rate_guide_${platforms[platform] ?? "o"}`);
  if ((await askForStars()) !== 5) return true;
  if (platform === "ios") await thank();
  try {
    await rateApp();
    void preferences.write(preferenceKeys.isRatingDone, true);
    analytics.logEventEx("rate_guide_now", { itemCategory: "5" });
  } catch (error) {
    reportError(error, "The store's rating");
  }
  return true;
}
