interface Position {
  depth: number;
  /** For a page with a frame: how long the history was before the frame added to it. */
  ownLength?: number;
}

// In milliseconds.
const longestReturn = 1000;
const calm = 100;

const positionIn = ({ history }: Window): Position => ({ depth: 0, ...history.state });

/** Call this from a page with a frame, before the frame navigates. */
export function expectFrameEntries(window: Window): void {
  const { history } = window;
  history.replaceState({ ownLength: history.length, ...positionIn(window) } satisfies Position, "");
}

/**
 * Call this when a frame has navigated: with one of the app's own entries on top of the frame's, a single press of
 * the back button still closes the route that contains the frame.
 */
export const coverFrameEntries = ({ history }: Window): void => history.pushState(history.state, "");

/**
 * Keeps the browser's history in step with the app's route stack, so that the back button works: one entry for each
 * open route. The stack is the source of truth: when the player moves through the history, the app is told first,
 * and the history is then brought in line with the resulting stack. Frames add to the same history without any event:
 * their entries count as part of the route that contains the frame.
 */
export class BrowserHistory {
  private addresses: readonly string[] = ["/"];
  private shown: string | undefined;
  private depth: number;
  /** The depth that the browser is going back to. It arrives later, with a popstate event. */
  private returning: number | undefined;
  /** How many refused steps still have to be taken forwards again. */
  private refused = 0;
  /** The timer that gives up if the browser doesn't arrive. */
  private timeout = 0;
  private waiting = 0;
  /** The depth of the lowest route whose frame has added entries. Leaving it takes more steps than depths say. */
  private framed: number | undefined;
  /** The index of the bottom route's entry in the browser's history. */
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

  /** Takes the addresses of all open routes, the bottom one first. */
  follow(addresses: readonly string[]): void {
    this.addresses = addresses;
    this.window.clearTimeout(this.waiting);
    // A closed dialog may be followed by another, which reuses its entry. A dialog that has opened can't wait:
    // pressing the back button meanwhile would leave the page below it.
    const mayReturn = this.depth > this.top && this.shown === addresses.at(-1);
    if (mayReturn) this.waiting = this.window.setTimeout(() => this.settle(), calm);
    else this.settle();
  }

  private get top(): number {
    return this.addresses.length - 1;
  }

  private checkFrameEntries(): void {
    const { length } = this.window.history;
    const { ownLength = length } = positionIn(this.window);
    if (ownLength !== length) this.framed ??= this.depth;
  }

  private moved(): void {
    let before = this.returning ?? this.depth;
    this.depth = positionIn(this.window).depth;
    if (this.depth < (this.framed ?? 0)) this.framed = undefined;
    this.checkFrameEntries();
    // The player has left the entry that covers the frame's.
    if (this.returning === undefined && this.depth === before && this.framed === before) before += 1;
    this.shown = undefined;
    if (this.returning !== undefined && this.depth > this.returning) return;
    this.window.clearTimeout(this.timeout);
    this.refused = Math.max(0, this.refused - Math.max(0, this.depth - before));

    // The stack is only recorded until the app has handled each step.
    this.returning = this.depth;
    for (let depth = before; depth > this.depth; depth--) this.onBack();
    this.returning = undefined;

    // A route that refuses to close keeps its entry: the back button skips new entries that the player hasn't
    // interacted with.
    const refused = Math.max(0, Math.min(before, this.top) - this.depth);
    if (refused > 0) this.window.history.go(refused);
    this.refused += refused;
    if (this.refused > 0) this.startTimeout();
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
    this.checkFrameEntries();
    this.depth += 1;
    this.shown = this.addresses[this.depth];
    history.pushState({ depth: this.depth } satisfies Position, "", this.shown);
    if (this.framed === undefined) this.origin = history.length - 1 - this.depth;
  }

  private goBack(): void {
    const { history } = this.window;
    let steps = this.depth - this.top;
    this.checkFrameEntries();
    if (this.framed !== undefined && this.top < this.framed) {
      // A new entry is always the last one, so it shows where in the history the browser is.
      history.pushState(history.state, "", this.shown);
      steps = history.length - 1 - this.origin - this.top;
      this.framed = undefined;
    }
    this.returning = this.top;
    this.startTimeout();
    history.go(-steps);
  }

  private startTimeout(): void {
    this.window.clearTimeout(this.timeout);
    this.timeout = this.window.setTimeout(() => this.giveUp(), longestReturn);
  }

  /**
   * The browser may never arrive: a full history drops its first entries, a press of the back button can cancel a
   * move forwards, a frame's entries may be reported too late to count, and browsers drop moves of a page that has
   * only just loaded. The app then continues from where the browser is.
   */
  private giveUp(): void {
    // A move back that has ended among a frame's entries continues from there.
    if (this.framed === undefined) this.depth = this.returning ?? this.depth;
    this.returning = undefined;
    this.refused = 0;
    this.shown = undefined;
    this.settle();
  }
}
