import type { Clock } from "../base/clock";

/** In milliseconds: a later tap starts a new run. */
const longestPause = 800;

/** Recognises long runs of quick taps, which open hidden tools. */
export class TapRun {
  private count = 0;
  private lastTap = Number.NEGATIVE_INFINITY;

  constructor(
    private readonly clock: Clock,
    /** A run is long enough when more than this many taps have followed its first one. */
    private readonly threshold = 9,
  ) {}

  /** Counts a tap. Returns whether the run is long enough now. */
  tap(): boolean {
    const now = this.clock.now();
    this.count = now - this.lastTap < longestPause ? this.count + 1 : 0;
    this.lastTap = now;
    return this.count > this.threshold;
  }
}
