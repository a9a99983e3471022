import type { Clock } from "../../base/clock";

/** In milliseconds. Only the finger's movement within this time affects the fling. */
const memory = 100;

/** Measures how fast a finger moves sideways. */
export class FingerSpeed {
  private samples: readonly { readonly x: number; readonly at: number }[] = [];

  constructor(private readonly clock: Clock) {}

  begin(x: number): void {
    this.samples = [{ x, at: this.clock.now() }];
  }

  follow(x: number): void {
    this.samples = [...this.recent(), { x, at: this.clock.now() }];
  }

  /** In pixels per second. 0 if the finger has rested. */
  get now(): number {
    const recent = this.recent();
    const [first] = recent;
    const last = recent.at(-1);
    return first && last && last.at > first.at ? (1000 * (last.x - first.x)) / (last.at - first.at) : 0;
  }

  private recent() {
    return this.samples.filter(({ at }) => this.clock.now() - at < memory);
  }
}
