import { action, computed, observable } from "mobx";
import type { AppLifecycle, AppState } from "../device/app-lifecycle";
import type { RouteEntry, RouteStore } from "./route-store";

type LifecycleState = "resumed" | "paused" | "destroyed";

/** What a page needs to know of itself: it is resumed while the player sees it with nothing on top. */
export class LifecycleStore {
  @observable private accessor destroyed = false;
  private readonly route: RouteEntry | undefined;

  constructor(
    private readonly routes: RouteStore,
    private readonly app: AppLifecycle,
    path: string,
  ) {
    this.route = routes.stack.findLast((entry) => entry.isSamePath(path));
  }

  @computed get lifecycleState(): LifecycleState {
    if (this.destroyed) return "destroyed";
    return this.appState === "resumed" && this.routes.top === this.route ? "resumed" : "paused";
  }

  get isInFront(): boolean {
    return this.lifecycleState === "resumed";
  }

  /** From the moment in which it begins to leave. */
  get isClosed(): boolean {
    return this.destroyed || this.route?.leaving === true;
  }

  get appState(): AppState {
    return this.app.state;
  }

  @action destroy(): void {
    this.destroyed = true;
  }
}
