import { type Easing, easeInOutSine } from "../../base/easing";
import { lerp } from "../../base/numbers";
import type { Mover } from "../../canvas/stage";

interface AnimationOptions {
  /** In milliseconds. */
  readonly duration: number;
  readonly delayed?: number;
  readonly curve?: Easing;
  readonly from?: number;
  readonly to?: number;
  /** How often it repeats, reversing each time. A negative number repeats forever. */
  readonly repeat?: number;
  readonly onUpdate?: (value: number, progress: number) => void;
}

/** Animates one value of a reward effect. After its last run it reports the end value in one more frame. */
export class VisualFeastAnimation implements Mover {
  private state: "waiting" | "playing" | "finallyRender" | "completed" = "waiting";
  private elapsed = 0;
  private runs = 0;
  private readonly options;

  constructor(options: AnimationOptions) {
    this.options = { delayed: 0, curve: easeInOutSine, from: 0, to: 1, repeat: 0, ...options };
  }

  get running(): boolean {
    return this.state !== "completed";
  }

  /** Whether it should be drawn. */
  get isVisible(): boolean {
    return this.state === "playing" || this.state === "finallyRender";
  }

  stop(): void {
    this.state = "completed";
  }

  update(seconds: number): void {
    let step = Math.trunc(seconds * 1000);
    const { duration, delayed, from, to, curve, repeat, onUpdate } = this.options;
    if (this.state === "finallyRender") {
      if (repeat < 0 || this.runs < repeat) {
        this.runs += 1;
        this.elapsed = 0;
        this.state = "playing";
      } else {
        onUpdate?.(to, 1);
        this.state = "completed";
      }
      return;
    }
    if (this.state === "waiting") {
      if (delayed > 0) this.elapsed += step;
      step = this.elapsed - delayed;
      if (step < 0) return;
      this.elapsed = 0;
      this.state = "playing";
    }
    if (this.state !== "playing") return;
    this.elapsed = Math.min(duration, this.elapsed + step);
    const share = this.elapsed / duration;
    const progress = this.runs % 2 === 1 ? 1 - share : share;
    onUpdate?.(lerp(from, to, curve(progress)), progress);
    if (this.elapsed === duration) this.state = "finallyRender";
  }
}
