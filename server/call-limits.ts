import { minute } from "../src/base/clock";
import { Refusal } from "./refusal";

/** Counts the calls of each caller, and sends away whoever makes more than so many in a minute. */
export class CallLimits {
  private readonly calls = new Map<string, number>();
  private countedFrom = 0;

  constructor(private readonly perMinute: number) {}

  count(caller: string, now: number): void {
    if (Math.abs(now - this.countedFrom) >= minute) {
      this.calls.clear();
      this.countedFrom = now;
    }
    const calls = (this.calls.get(caller) ?? 0) + 1;
    this.calls.set(caller, calls);
    if (calls > this.perMinute) throw new Refusal(429, "too_many_calls", "Try again in a minute");
  }
}
