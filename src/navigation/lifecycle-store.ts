import { computed } from "mobx";
import type { AppLifecycle } from "../device/app-lifecycle";
import type { RouteEntry, RouteStore } from "./route-store";

/** Tells a page whether the player can see and use it. */
export class LifecycleStore {
  private readonly route: RouteEntry | undefined;

  constructor(
    private readonly routes: RouteStore,
    private readonly app: AppLifecycle,
    path: string,
  ) {
    this.route = routes.stack.findLast((entry) => entry.isSamePath(path));
  }

  /** Whether the player sees the page, with nothing on top. */
  get isInFront(): boolean {
    return this.route !== undefined && this.routes.front === this.route;
  }

  /** Whether no other page is on top. Dialogs may be. */
  get isTopPage(): boolean {
    return this.routes.topPage === this.route;
  }

  /** Whether a dialog on top darkens the page. */
  @computed get isDimmed(): boolean {
    const dialog = this.route && this.routes.dialogOver(this.route);
    return Boolean(dialog?.request.barrier?.colour);
  }

  /** Already true while the page fades out. */
  get isClosed(): boolean {
    return this.route?.hasReached("closed") === true;
  }

  /** Whether the player can see the app. Otherwise, games pause. */
  get isAppSeen(): boolean {
    return this.app.isSeen;
  }
}
