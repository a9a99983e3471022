interface Position {
  depth: number;
  /** Of a page with a frame: how long the history was without what the frame has added since. */
  ownLength?: number;
}

// In milliseconds.
const longestReturn = 1000;
const calm = 100;

const positionIn = ({ history }: Window): Position => ({ depth: 0, ...history.state });

/** To be called by a page with a frame, before that goes on to other pages. */
export function expectFrameEntries(window: Window): void {
  const { history } = window;
  history.replaceState({ ownLength: history.length, ...positionIn(window) } satisfies Position, "");
}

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
  /** So many steps that were refused are still to be taken forwards again. */
  private refused = 0;
  /** Ends either way where the browser doesn't get there. */
  private patience = 0;
  private waiting = 0;
  /** The depth of the lowest route whose frame has added entries. Below it, depths don't tell how far it is. */
  private framed: number | undefined;
  /** Where in the browser's history the bottom route's entry lies. */
  private origin: number;

  constructor(
    private readonly window: Window,
    private readonly onBack: () => void,
  ) {
    const { depth, ownLength = window.history.length } = positionIn(window);
    this.depth = depth;
    this.origin = ownLength - 1 - depth;
    window.addEventListener("popstate", () => this.moved());
  }

  /** The addresses of all open routes, the bottom one first. */
  follow(addresses: readonly string[]): void {
    this.addresses = addresses;
    this.window.clearTimeout(this.waiting);
    // A dialog that has closed may give way to the next one, which takes over its entry.
    // One that has opened can't wait: a press of the back button meanwhile would lead past the page under it.
    const mayReturn = this.depth > this.top && this.shown === addresses.at(-1);
    if (mayReturn) this.waiting = this.window.setTimeout(() => this.settle(), calm);
    else this.settle();
  }

  private get top(): number {
    return this.addresses.length - 1;
  }

  private heedFrame(): void {
    const { length } = this.window.history;
    const { ownLength = length } = positionIn(this.window);
    if (ownLength !== length) this.framed ??= this.depth;
  }

  private moved(): void {
    let before = this.returning ?? this.depth;
    this.depth = positionIn(this.window).depth;
    if (this.depth < (this.framed ?? 0)) this.framed = undefined;
    this.heedFrame();
    // The player has left the entry that covers those of a frame.
    if (this.returning === undefined && this.depth === before && this.framed === before) before += 1;
    this.shown = undefined;
    if (this.returning !== undefined && this.depth > this.returning) return;
    this.window.clearTimeout(this.patience);
    this.refused = Math.max(0, this.refused - Math.max(0, this.depth - before));

    // Until the app has answered to each step, its stack is only noted.
    this.returning = this.depth;
    for (let depth = before; depth > this.depth; depth--) this.onBack();
    this.returning = undefined;

    // What refuses to close keeps its entry: the back button passes over new ones that nobody has touched.
    const refused = Math.max(0, Math.min(before, this.top) - this.depth);
    if (refused > 0) this.window.history.go(refused);
    this.refused += refused;
    if (this.refused > 0) this.losePatience();
    else this.settle();
  }

  private settle(): void {
    const { history } = this.window;
    while (this.returning === undefined && this.refused === 0) {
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
    this.heedFrame();
    this.depth += 1;
    this.shown = this.addresses[this.depth];
    history.pushState({ depth: this.depth } satisfies Position, "", this.shown);
    if (this.framed === undefined) this.origin = history.length - 1 - this.depth;
  }

  private goBack(): void {
    const { history } = this.window;
    let steps = this.depth - this.top;
    this.heedFrame();
    if (this.framed !== undefined && this.top < this.framed) {
      // A new entry is always the last one, and so tells where in the history the browser is.
      history.pushState(history.state, "", this.shown);
      steps = history.length - 1 - this.origin - this.top;
      this.framed = undefined;
    }
    this.returning = this.top;
    this.losePatience();
    history.go(-steps);
  }

  private losePatience(): void {
    this.window.clearTimeout(this.patience);
    this.patience = this.window.setTimeout(() => this.giveUp(), longestReturn);
  }

  /**
   * A history that is full forgets its first entries, a press of the back button may thwart a way forwards, what a frame has
   * added may be told too late to count, and browsers drop a move of a page that has only just started: the app goes on from
   * where the browser is.
   */
  private giveUp(): void {
    // A way back that has ended among a frame's entries goes on from there.
    if (this.framed === undefined) this.depth = this.returning ?? this.depth;
    this.returning = undefined;
    this.refused = 0;
    this.shown = undefined;
    this.settle();
  }
}
