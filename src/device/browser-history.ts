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
  /** The depth that the browser is on its way back to. It gets there later, with a popstate event. */
  private returning: number | undefined;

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

  private get top(): number {
    return this.addresses.length - 1;
  }

  private depthNow(): number {
    return (this.window.history.state as Position | null)?.depth ?? 0;
  }

  private moved(): void {
    const before = this.returning ?? this.depth;
    this.depth = this.depthNow();
    this.shown = undefined;
    if (this.returning !== undefined && this.depth > this.returning) return;

    // Until the app has answered to each step, its stack is only noted.
    this.returning = this.depth;
    for (let depth = before; depth > this.depth; depth--) this.onBack();
    this.returning = undefined;

    // What refuses to close keeps its entry: the back button passes over new ones that nobody has touched.
    const refused = Math.min(before, this.top) - this.depth;
    if (refused > 0) this.window.history.go(refused);
    else this.settle();
  }

  private settle(): void {
    const { history } = this.window;
    while (this.returning === undefined) {
      if (this.depth > this.top) {
        this.returning = this.top;
        history.go(this.top - this.depth);
      } else if (this.depth < this.top) {
        this.depth += 1;
        this.shown = this.addresses[this.depth];
        history.pushState({ depth: this.depth } satisfies Position, "", this.shown);
      } else if (this.shown !== this.addresses[this.top]) {
        this.shown = this.addresses[this.top];
        history.replaceState({ depth: this.depth } satisfies Position, "", this.shown);
      } else {
        return;
      }
    }
  }
}
