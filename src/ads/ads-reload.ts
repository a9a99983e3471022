import { second } from "../base/clock";
import { clamp } from "../base/numbers";
import type { TimerUtil } from "../base/timer-util";

/** Retries failed loads, with a longer delay after each failure in a row. */
export class AdsReload {
  private failures = 0;
  private isPending = false;

  constructor(
    private readonly timers: Pick<TimerUtil, "delayed">,
    private readonly load: () => void,
  ) {}

  onSuccess(): void {
    this.failures = 0;
  }

  /** One load can report several failures, but is retried only once. */
  onFail(): void {
    if (this.isPending) return;
    this.isPending = true;
    this.failures += 1;
    this.timers.delayed(clamp(10 * this.failures, 10, 60) * second, () => {
      this.isPending = false;
      this.load();
    });
  }
}
