import ipaddr from "ipaddr.js";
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

/** What tells households apart: the whole of an IPv4 address, the first half of an IPv6 one. */
export const householdOf = (address: string): string =>
  ipaddr.isValid(address) ? ipaddr.process(address).toByteArray().slice(0, 8).join(".") : address;
