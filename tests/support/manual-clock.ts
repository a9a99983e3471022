import type { Cancel, Clock } from "../../src/base/clock";

/** A clock that only moves when a test calls `wind`. */
export class ManualClock implements Clock {
  private timers: { at: number; callback: () => void }[] = [];

  constructor(private time = 0) {}

  now(): number {
    return this.time;
  }

  after(milliseconds: number, callback: () => void): Cancel {
    const timer = { at: this.time + Math.max(0, milliseconds), callback };
    this.timers.push(timer);
    return () => {
      this.timers = this.timers.filter((other) => other !== timer);
    };
  }

  /** Moves the clock on, and fires all timers that are due, in order and at their own time. */
  wind(milliseconds: number): void {
    const end = this.time + milliseconds;
    for (;;) {
      const next = this.timers.filter((timer) => timer.at <= end).sort((a, b) => a.at - b.at)[0];
      if (!next) break;
      this.timers = this.timers.filter((timer) => timer !== next);
      this.time = next.at;
      next.callback();
    }
    this.time = end;
  }
}
