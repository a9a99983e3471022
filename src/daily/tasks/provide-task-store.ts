/*
 * Hands out the TaskStore through the injector, so that page, wheel and guide share the same
 * tasks.
 */
import { Injector } from "../../base/injector";
import { appServices } from "../../services/app-services";
import { followDays } from "../follow-days";
import { TaskStore } from "./task-store";

export const provideTaskStore = (): TaskStore =>
  Injector.provideOnce(TaskStore, () => followDays(new TaskStore(appServices())));
