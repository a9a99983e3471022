import { computed } from "mobx";
import type { AppLifecycle } from "../device/app-lifecycle";
import type { RouteEntry, RouteStore } from "./route-store";

/** What a page needs to know of itself. */
export class LifecycleStore {
  private readonly route: RouteEntry | undefined;

  constructor(
    private readonly routes: RouteStore,
    private readonly app: AppLifecycle,
    path: string,
  ) {
    this.route = routes.stack.findLast((entry) => entry.isSamePath(path));
  }

  /** The player looks at it, with nothing on top. */
  get isInFront(): boolean {
    return this.route !== undefined && this.routes.front === this.route;
  }

  /** The player sees it, with nothing but dialogs on top. */
  get isTopPage(): boolean {
    return this.routes.topPage === this.route;
  }

  /** A dialog on top darkens it. */
  @computed get isVeiled(): boolean {
    const dialog = this.route && this.routes.dialogOver(this.route);
    return Boolean(dialog?.request.barrier?.colour);
  }

  /** From the moment in which it begins to leave. */
  get isClosed(): boolean {
    return this.route?.hasReached("closed") === true;
  }

  /** The player has the app before their eyes: whatever moves by itself stands still without them. */
  get isAppSeen(): boolean {
    return this.app.isSeen;
  }
}
