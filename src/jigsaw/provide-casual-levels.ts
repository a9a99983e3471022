import { Injector } from "../base/injector";
import { appServices } from "../services/app-services";
import { CasualLevelStore } from "./casual-level-store";

/** Home and the game share this store. */
export const provideCasualLevels = (): CasualLevelStore =>
  Injector.provideOnce(CasualLevelStore, () => new CasualLevelStore(appServices()));
