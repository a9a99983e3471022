import type { Cancel, Clock } from "./clock";
import type { ReportError } from "./report-error";

interface Timer {
  readonly milliseconds: number;
  readonly deadline: number;
  readonly callback: () => void;
  cancel?: Cancel;
}

/** A timer this close to its deadline counts as due. */
const tolerance = 50;

/**
 * Calls back once after a delay, but never in the background. Time spent there counts: a timer that became due
 * meanwhile fires when the player returns.
 */
export class TimerUtil {
  private readonly timers = new Set<Timer>();
  private paused = false;

  constructor(
    private readonly clock: Clock,
    private readonly reportError: ReportError,
  ) {}

  /** Below 50 ms there is no delay: in the foreground the callback runs before this returns. */
  delayed(milliseconds: number, callback: () => void): void {
    const timer = { milliseconds, deadline: this.clock.now() + milliseconds, callback };
    this.timers.add(timer);
    this.arm(timer);
  }

  onPause(): void {
    this.paused = true;
    for (const timer of this.timers) timer.cancel?.();
  }

  onResume(): void {
    if (!this.paused) return;
    this.paused = false;
    for (const timer of this.timers) this.arm(timer);
  }

  private arm(timer: Timer): void {
    if (this.paused) return;
    timer.cancel?.();
    // The player may have set the clock back meanwhile.
    const left = Math.min(timer.deadline - this.clock.now(), timer.milliseconds);
    if (Math.abs(left) < tolerance) this.fire(timer);
    else timer.cancel = this.clock.after(Math.max(0, left), () => this.fire(timer));
  }

  private fire(timer: Timer): void {
    this.timers.delete(timer);
    try {
      timer.callback();
    } catch (error) {
      this.reportError(error, "timer callback error");
    }
  }
}
