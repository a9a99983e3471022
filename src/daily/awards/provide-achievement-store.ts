/*
 * Creates the trophy store through the injector, with the event's clock, so that a date set by
 * testers also dates new trophies.
 */
import { Injector } from "../../base/injector";
import { activityClock } from "../../config/tester-overrides";
import { appServices } from "../../services/app-services";
import { AchievementStore } from "./achievement-store";

export const provideAchievementStore = (): AchievementStore =>
  Injector.provideOnce(AchievementStore, () => {
    const { preferences, reportError } = appServices();
    return new AchievementStore(preferences, activityClock, reportError);
  });
