import ipaddr from "ipaddr.js";
import { Refusal } from "./refusal";

/** Counts the calls of each caller, and refuses those above a limit in each period. */
export class CallLimits {
  private readonly calls = new Map<string, number>();
  private countedFrom = 0;

  constructor(
    private readonly most: number,
    /** In milliseconds. */
    private readonly period: number,
  ) {}

  count(caller: string, now: number): void {
    if (Math.abs(now - this.countedFrom) >= this.period) {
      this.calls.clear();
      this.countedFrom = now;
    }
    const calls = (this.calls.get(caller) ?? 0) + 1;
    this.calls.set(caller, calls);
    if (calls > this.most) throw new Refusal(429, "too_many_calls", "Try again later");
  }
}

/** Returns the part of an address that a household shares: all of an IPv4 address, the first half of an IPv6 one. */
export const householdOf = (address: string): string =>
  ipaddr.isValid(address) ? ipaddr.process(address).toByteArray().slice(0, 8).join(".") : address;
