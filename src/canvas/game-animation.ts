import type { Easing } from "../base/easing";
import { clamp } from "../base/numbers";
import type { Mover, Stage } from "./stage";

interface AnimationOptions {
  readonly curve?: Easing;
  readonly repeat?: boolean;
  /** Seconds to wait before the first step. */
  readonly delay?: number;
  /** It moves a canvas as a whole. */
  readonly drawsNothing?: boolean;
  readonly onUpdate?: (value: number) => void;
  readonly onFinish?: () => void;
  readonly onCancel?: () => void;
}

interface StartOptions {
  /** Runs from 1 to 0. */
  readonly reverse?: boolean;
}

/** The tween behind every timed movement on a canvas: a value from 0 to 1 over some seconds, along a curve. */
export class GameAnimation implements Mover {
  running = false;
  /** The progress after the curve. */
  value = 0;
  private progress = 0;
  private waited = 0;
  private reverse = false;

  constructor(
    private readonly stage: Stage,
    private readonly seconds: number,
    private readonly options: AnimationOptions = {},
  ) {}

  get drawsNothing(): boolean {
    return this.options.drawsNothing === true || (this.running && this.isWaiting);
  }

  startAnimation({ reverse = false }: StartOptions = {}): void {
    this.reverse = reverse;
    this.rewind();
    this.running = true;
    this.show();
    this.stage.start(this);
  }

  cancel(): void {
    this.running = false;
    this.rewind();
    this.options.onCancel?.();
  }

  update(seconds: number): void {
    if (!this.running) return;
    if (this.isWaiting) {
      this.waited += seconds;
      return;
    }
    const step = seconds / this.seconds;
    this.progress = clamp(this.progress + (this.reverse ? -step : step), 0, 1);
    this.show();
    if (this.progress !== (this.reverse ? 0 : 1)) return;
    if (this.options.repeat) {
      this.rewind();
      return;
    }
    this.running = false;
    this.rewind();
    this.options.onFinish?.();
  }

  private get isWaiting(): boolean {
    return this.waited < (this.options.delay ?? 0);
  }

  private rewind(): void {
    this.progress = this.reverse ? 1 : 0;
    this.value = this.progress;
    this.waited = 0;
  }

  private show(): void {
    this.value = this.options.curve?.(this.progress) ?? this.progress;
    this.options.onUpdate?.(this.value);
  }
}
