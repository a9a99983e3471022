import { second } from "../base/clock";
import { clamp } from "../base/numbers";
import type { TimerUtil } from "../base/timer-util";

/** Tries again after a failed load: the more have failed in a row, the later. */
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

  /** One load can fail in several ways at once: it is tried again once. */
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
