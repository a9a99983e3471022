import type { Clock } from "../../base/clock";

/** In milliseconds. What a finger did before that has no part in its fling. */
const memory = 100;

/** How fast a finger goes sideways. */
export class FingerSpeed {
  private samples: readonly { readonly x: number; readonly at: number }[] = [];

  constructor(private readonly clock: Clock) {}

  begin(x: number): void {
    this.samples = [{ x, at: this.clock.now() }];
  }

  follow(x: number): void {
    this.samples = [...this.recent(), { x, at: this.clock.now() }];
  }

  /** In pixels per second. A finger that has rested is not flung. */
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
