import { action, observable } from "mobx";

export type AppState = "resumed" | "paused";

/** Whether the player has the app before them. Phones' web views report it in the same way as browsers. */
export class AppLifecycle {
  @observable accessor state: AppState = "resumed";

  constructor(private readonly page: Document) {
    this.follow();
    page.addEventListener("visibilitychange", () => this.follow());
    // A page that is being closed may never turn hidden; one that comes back from the browser's cache turns visible.
    page.defaultView?.addEventListener("pagehide", () => this.enter("paused"));
    page.defaultView?.addEventListener("pageshow", () => this.follow());
  }

  private follow(): void {
    this.enter(this.page.visibilityState === "hidden" ? "paused" : "resumed");
  }

  @action private enter(state: AppState): void {
    this.state = state;
  }
}
