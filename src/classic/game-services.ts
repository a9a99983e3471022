import { Injector } from "../base/injector";
import { provideTaskStore } from "../daily/tasks/provide-task-store";
import { DifficultyStore } from "../puzzle/difficulty/difficulty-store";
import { appServices } from "../services/app-services";

export type GameServices = ReturnType<typeof gameServices>;

/** What a game needs without its canvas. */
export type PlayServices = Pick<
  GameServices,
  | "preferences"
  | "remoteConfig"
  | "analytics"
  | "difficulty"
  | "themes"
  | "coins"
  | "props"
  | "tasks"
  | "clock"
  | "random"
  | "reportError"
  | "loggerFile"
>;

/** The services of classic games and their canvases, requested when a game's page opens. */
export function gameServices() {
  const services = appServices();
  const { remoteConfig, analytics } = services;
  return {
    ...services,
    tasks: provideTaskStore(),
    difficulty: Injector.provideOnce(DifficultyStore, () => new DifficultyStore(remoteConfig, analytics)),
  };
}
