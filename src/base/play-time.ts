import type { Clock } from "./clock";

/** How long a game has been played, in milliseconds. Time in which something covers or replaces it doesn't count. */
export class PlayTime {
  private banked = 0;
  private since: number | undefined;

  constructor(private readonly clock: Clock) {}

  get total(): number {
    // The clock may have been set back meanwhile.
    return this.banked + (this.since === undefined ? 0 : Math.max(0, this.clock.now() - this.since));
  }

  resume(): void {
    this.since ??= this.clock.now();
  }

  pause(): void {
    this.banked = this.total;
    this.since = undefined;
  }

  /** Starts over for the next game. */
  reset(): void {
    this.banked = 0;
    if (this.since !== undefined) this.since = this.clock.now();
  }
}
