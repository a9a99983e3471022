import { computed } from "mobx";
import type { AppLifecycle, AppState } from "../device/app-lifecycle";
import type { RouteEntry, RouteStore } from "./route-store";

/** What a page needs to know of itself: it is in front while the player sees it with nothing on top. */
export class LifecycleStore {
  private readonly route: RouteEntry | undefined;

  constructor(
    private readonly routes: RouteStore,
    private readonly app: AppLifecycle,
    path: string,
  ) {
    this.route = routes.stack.findLast((entry) => entry.isSamePath(path));
  }

  @computed get isInFront(): boolean {
    return this.appState === "resumed" && this.routes.top === this.route;
  }

  /** The player sees it, with nothing but dialogs on top. */
  @computed get isTopPage(): boolean {
    return this.routes.stack.findLast(({ isDialog }) => !isDialog) === this.route;
  }

  /** A dialog on top darkens it. */
  @computed get isVeiled(): boolean {
    const dialog = this.route && this.routes.dialogOver(this.route);
    return Boolean(dialog?.request.barrier?.colour);
  }

  /** From the moment in which it begins to leave. */
  get isClosed(): boolean {
    return this.route?.leaving === true;
  }

  get appState(): AppState {
    return this.app.state;
  }
}
