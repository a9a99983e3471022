/*
 * Gives the injector a way to build the chest store from the app's services.
 */
import { Injector } from "../../base/injector";
import { appServices } from "../../services/app-services";
import { DailyRewardStore } from "./daily-reward-store";

export const provideDailyRewardStore = (): DailyRewardStore =>
  Injector.provideOnce(DailyRewardStore, () => new DailyRewardStore(appServices()));
