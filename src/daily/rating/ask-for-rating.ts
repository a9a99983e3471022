/*
 * Connects the rating guide to the dialogs, the store and the mail app. askForRating returns false
 * without asking if a rating could go nowhere; otherwise startRatingGuide decides whether the
 * question is due. A comment takes a side path: the dialog calls contactSupport while it is still
 * open, and closes only if that returns true.
 */
import { systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import { readAppInfo } from "../../device/app-info";
import { deployment } from "../../device/deployment";
import { DevicesUtils } from "../../device/devices-utils";
import { openMailApp } from "../../device/mail-app";
import { hasStore, rateApp } from "../../device/store-rating";
import { showCommonToast } from "../../kit/toast";
import { RankingStore } from "../../player/ranking-store";
import { CrashlyticsUtils } from "../../reporting/crashlytics-utils";
import { appServices } from "../../services/app-services";
import { preferenceKeys } from "../../storage/preference-keys";
import { SharedPreferenceHelper } from "../../storage/shared-preference-helper";
import { feedbackLink, formatContactContent } from "./feedback-mail";
import { startRatingGuide } from "./rating-guide";
import { showRatingDialog, showThankYouDialog } from "./rating-guide-dialog";

/**
 * Asks for a rating if one is due and there is a store or a feedback address to send it to. Called when the player has
 * reason to be happy.
 */
export const askForRating = async (): Promise<boolean> =>
  (hasStore() || deployment.supportAddress !== "") &&
  startRatingGuide({
    ...appServices(),
    askForStars: () => showRatingDialog(contactSupport),
    thank: showThankYouDialog,
    rateApp,
  });

/** Opens the player's mail app with their comment. Returns whether that worked. */
async function contactSupport(comment: string): Promise<boolean> {
  // The try also covers gathering the details, because the dialog awaits the result without a
  // catch: a failure has to arrive there as false, not as a rejection.
  try {
    const { deviceCountry: country, timezone, language } = await DevicesUtils.getDeviceInfo();
    // Without a user the uid is empty, and formatContactContent then leaves out its line, as it
    // does for an install time of 0.
    const sender = {
      uid: Injector.provide(RankingStore).user?.uid ?? "",
      installedAt: await Injector.provide(SharedPreferenceHelper).read(preferenceKeys.firstInstallTime),
      device: await DevicesUtils.getDeviceInfoForFeedback(),
      country,
      timezone,
      language,
    };
    const app = await readAppInfo();
    const content = formatContactContent(sender, new Date(systemClock.now()));
    await openMailApp(feedbackLink(deployment.supportAddress, app, content, comment), systemClock);
    return true;
  } catch (error) {
    Injector.provide(CrashlyticsUtils).recordError(error, "The feedback mail");
    showCommonToast("E-mail sending failed.");
    return false;
  }
}
