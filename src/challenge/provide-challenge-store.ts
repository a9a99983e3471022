import { Injector } from "../base/injector";
import { followDays } from "../daily/follow-days";
import { appServices } from "../services/app-services";
import { ChallengeStore } from "./challenge-store";

export const provideChallengeStore = (): ChallengeStore =>
  Injector.provideOnce(ChallengeStore, () => followDays(new ChallengeStore(appServices())));
