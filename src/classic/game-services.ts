import { Injector } from "../base/injector";
import { provideTaskStore } from "../daily/tasks/provide-task-store";
import { DifficultyStore } from "../puzzle/difficulty/difficulty-store";
import { appServices } from "../services/app-services";

export type GameServices = ReturnType<typeof gameServices>;

/** What a game needs that nobody looks at. */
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

/** What classic games and their canvases need of the app. Their pages ask for it when they open. */
export function gameServices() {
  const services = appServices();
  const { remoteConfig, analytics } = services;
  return {
    ...services,
    tasks: provideTaskStore(),
    difficulty: Injector.provideOnce(DifficultyStore, () => new DifficultyStore(remoteConfig, analytics)),
  };
}
