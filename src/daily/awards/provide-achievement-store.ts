import { Injector } from "../../base/injector";
import { appServices } from "../../services/app-services";
import { AchievementStore } from "./achievement-store";

export const provideAchievementStore = (): AchievementStore =>
  Injector.provideOnce(AchievementStore, () => {
    const { preferences, clock, reportError } = appServices();
    return new AchievementStore(preferences, clock, reportError);
  });
