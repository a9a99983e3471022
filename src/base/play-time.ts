import type { Clock } from "./clock";

/** How long a game has been played, in milliseconds. What covers it or takes its place doesn't count. */
export class PlayTime {
  private banked = 0;
  private since: number | undefined;

  constructor(private readonly clock: Clock) {}

  get total(): number {
    // A clock that was set back meanwhile takes nothing away.
    return this.banked + (this.since === undefined ? 0 : Math.max(0, this.clock.now() - this.since));
  }

  resume(): void {
    this.since ??= this.clock.now();
  }

  pause(): void {
    this.banked = this.total;
    this.since = undefined;
  }

  /** Another game begins. */
  reset(): void {
    this.banked = 0;
    if (this.since !== undefined) this.since = this.clock.now();
  }
}
