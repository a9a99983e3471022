interface Position {
  depth: number;
}

/** In milliseconds. */
const longestReturn = 1000;

/**
 * To be called when a frame has gone on to another page: with one of the app's own entries over the frame's, one press of
 * the back button still closes the route that it lies in.
 */
export const coverFrameEntries = ({ history }: Window): void => history.pushState(history.state, "");

/**
 * Keeps the browser's history in step with the app's own route stack, so that its back button works: one entry
 * for each open route. The stack leads; whatever the player does to the history is first told to the app and
 * then brought in line with the stack that results. What frames go through by themselves lies in the same history, and
 * no event tells of it: it counts for the route that the frame lies in.
 */
export class BrowserHistory {
  private addresses: readonly string[] = ["/"];
  private shown: string | undefined;
  private depth: number;
  /** The depth that the browser is on its way back to. It gets there later, with a popstate event. */
  private returning: number | undefined;
  /** Ends that way where the browser doesn't get there. */
  private patience = 0;
  /** How long the history was when the app last added to it: with another length, frames have added to it too. */
  private length: number;
  /** Where in it the bottom route's entry lies. */
  private origin: number;

  constructor(
    private readonly window: Window,
    private readonly onBack: () => void,
  ) {
    this.depth = this.depthNow();
    this.length = window.history.length;
    this.origin = this.length - 1 - this.depth;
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

  private get hasFrameEntries(): boolean {
    return this.window.history.length !== this.length;
  }

  private depthNow(): number {
    return (this.window.history.state as Position | null)?.depth ?? 0;
  }

  private moved(): void {
    let before = this.returning ?? this.depth;
    this.depth = this.depthNow();
    // The player has left the entry that covers those of a frame.
    if (this.returning === undefined && this.depth === before && this.hasFrameEntries) before += 1;
    this.shown = undefined;
    if (this.returning !== undefined && this.depth > this.returning) return;
    this.window.clearTimeout(this.patience);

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
      if (this.depth > this.top) this.goBack();
      else if (this.depth < this.top) this.push();
      else if (this.shown !== this.addresses[this.top]) {
        this.shown = this.addresses[this.top];
        history.replaceState({ depth: this.depth } satisfies Position, "", this.shown);
      } else {
        return;
      }
    }
  }

  private push(): void {
    const { history } = this.window;
    const isKnown = !this.hasFrameEntries;
    this.depth += 1;
    this.shown = this.addresses[this.depth];
    history.pushState({ depth: this.depth } satisfies Position, "", this.shown);
    if (!isKnown) return;
    this.length = history.length;
    this.origin = this.length - 1 - this.depth;
  }

  private goBack(): void {
    const { history } = this.window;
    let steps = this.depth - this.top;
    if (this.hasFrameEntries) {
      // A new entry is always the last one, and so tells where in the history the browser is.
      history.pushState(history.state, "", this.shown);
      this.length = history.length;
      steps = this.length - 1 - this.origin - this.top;
    }
    this.returning = this.top;
    history.go(-steps);
    this.patience = this.window.setTimeout(() => this.giveUp(), longestReturn);
  }

  /** A history that is full forgets its first entries: the app goes on from where the browser is. */
  private giveUp(): void {
    this.depth = this.returning ?? this.depth;
    this.returning = undefined;
    this.shown = undefined;
    this.settle();
  }
}
