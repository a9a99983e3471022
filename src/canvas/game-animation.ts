import type { Easing } from "../base/easing";
import type { Mover, Stage } from "./stage";

interface AnimationOptions {
  readonly curve?: Easing;
  /** In seconds, before the first step. */
  readonly delay?: number;
  /** Set for animations that move a canvas as a whole. */
  readonly drawsNothing?: boolean;
  readonly onUpdate?: (value: number) => void;
  readonly onFinish?: () => void;
}

/** The tween behind every timed movement on a canvas: a value from 0 to 1 over some seconds, along a curve. */
export class GameAnimation implements Mover {
  running = false;
  /** The progress after the curve. */
  value = 0;
  private progress = 0;
  private waited = 0;

  constructor(
    private readonly stage: Stage,
    private readonly seconds: number,
    private readonly options: AnimationOptions = {},
  ) {}

  get drawsNothing(): boolean {
    return this.options.drawsNothing === true || (this.running && this.isWaiting);
  }

  startAnimation(): void {
    this.rewind();
    this.running = true;
    this.show();
    this.stage.start(this);
  }

  cancel(): void {
    this.running = false;
    this.rewind();
  }

  update(seconds: number): void {
    if (!this.running) return;
    if (this.isWaiting) {
      this.waited += seconds;
      return;
    }
    this.progress = Math.min(this.progress + seconds / this.seconds, 1);
    this.show();
    if (this.progress < 1) return;
    this.cancel();
    this.options.onFinish?.();
  }

  private get isWaiting(): boolean {
    return this.waited < (this.options.delay ?? 0);
  }

  private rewind(): void {
    this.progress = 0;
    this.value = 0;
    this.waited = 0;
  }

  private show(): void {
    this.value = this.options.curve?.(this.progress) ?? this.progress;
    this.options.onUpdate?.(this.value);
  }
}
