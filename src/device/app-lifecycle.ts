import { action, observable } from "mobx";
import { setHidden } from "../base/frames";

export type AppState = "resumed" | "paused";

/** Whether the app is open in front of the player. Phones' web views report this as browsers do. */
export class AppLifecycle {
  @observable accessor state: AppState = "resumed";
  /** The phone is held sideways, and the player sees only the request to turn it. */
  @observable private accessor isSideways = false;

  constructor(private readonly page: Document) {
    this.follow();
    page.addEventListener("visibilitychange", () => this.follow());
    // A page that is being closed may never become hidden; one restored from the browser's cache becomes visible.
    page.defaultView?.addEventListener("pagehide", () => this.enter("paused"));
    page.defaultView?.addEventListener("pageshow", () => this.follow());
  }

  /** Whether the player can see the game. */
  get isSeen(): boolean {
    return this.state === "resumed" && !this.isSideways;
  }

  @action setSideways(isSideways: boolean): void {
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
