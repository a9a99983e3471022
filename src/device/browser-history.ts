interface Position {
  depth: number;
}

/**
 * Keeps the browser's history in step with the app's own route stack, so that its back button works: one entry
 * for each open route. The stack leads; whatever the player does to the history is first told to the app and
 * then brought in line with the stack that results.
 */
export class BrowserHistory {
  private addresses: readonly string[] = ["/"];
  private shown: string | undefined;
  private depth: number;
  private settling = false;

  constructor(
    private readonly window: Window,
    private readonly onBack: () => void,
  ) {
    this.depth = this.depthNow();
    window.addEventListener("popstate", () => this.moved());
  }

  /** The addresses of all open routes, the bottom one first. */
  follow(addresses: readonly string[]): void {
    this.addresses = addresses;
    this.settle();
  }

  private depthNow(): number {
    return (this.window.history.state as Position | null)?.depth ?? 0;
  }

  private moved(): void {
    const steps = this.depth - this.depthNow();
    this.depth = this.depthNow();
    this.shown = undefined;
    const asked = !this.settling && steps > 0;
    this.settling = false;
    if (asked) for (let step = 0; step < steps; step++) this.onBack();
    this.settle();
  }

  private settle(): void {
    const { history } = this.window;
    const top = this.addresses.length - 1;
    while (!this.settling) {
      if (this.depth > top) {
        // Going back takes effect later, with the next popstate event.
        this.settling = true;
        history.go(top - this.depth);
      } else if (this.depth < top) {
        this.depth += 1;
        this.shown = this.addresses[this.depth];
        history.pushState({ depth: this.depth } satisfies Position, "", this.shown);
      } else if (this.shown !== this.addresses[top]) {
        this.shown = this.addresses[top];
        history.replaceState({ depth: this.depth } satisfies Position, "", this.shown);
      } else {
        return;
      }
    }
  }
}
