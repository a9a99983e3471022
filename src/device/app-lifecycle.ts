import { action, observable } from "mobx";
import { setHidden } from "../base/frames";

export type AppState = "resumed" | "paused";

/** Whether the player has the app open. Phones' web views report it in the same way as browsers. */
export class AppLifecycle {
  @observable accessor state: AppState = "resumed";
  /** The phone is held sideways: all that the player sees is the sign that asks to turn it. */
  @observable private accessor isSideways = false;

  constructor(private readonly page: Document) {
    this.follow();
    page.addEventListener("visibilitychange", () => this.follow());
    // A page that is being closed may never turn hidden; one that comes back from the browser's cache turns visible.
    page.defaultView?.addEventListener("pagehide", () => this.enter("paused"));
    page.defaultView?.addEventListener("pageshow", () => this.follow());
  }

  /** Whether the player has the app before their eyes. */
  get isSeen(): boolean {
    return this.state === "resumed" && !this.isSideways;
  }

  @action turn(isSideways: boolean): void {
    this.isSideways = isSideways;
  }

  private follow(): void {
    this.enter(this.page.visibilityState === "hidden" ? "paused" : "resumed");
  }

  @action private enter(state: AppState): void {
    this.state = state;
    setHidden(state === "paused");
  }
}
