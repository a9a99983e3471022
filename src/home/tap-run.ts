import type { Clock } from "../base/clock";

/** In milliseconds: a tap that comes later begins a new run. */
const longestPause = 800;

/** Tells quick taps in a row, which only those do who know about them, from the others. */
export class TapRun {
  private count = 0;
  private lastTap = Number.NEGATIVE_INFINITY;

  constructor(
    private readonly clock: Clock,
    /** The first tap of a run counts nothing, and this many more are not enough. */
    private readonly threshold = 9,
  ) {}

  /** Whether the run is long enough by now. */
  tap(): boolean {
    const now = this.clock.now();
    this.count = now - this.lastTap < longestPause ? this.count + 1 : 0;
    this.lastTap = now;
    return this.count > this.threshold;
  }
}
