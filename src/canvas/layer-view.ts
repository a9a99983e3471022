import { Reaction } from "mobx";
import type { ReportError } from "../base/report-error";
import type { Size } from "./geometry";
import { guard } from "./guard";
import { pixelRatio } from "./pixel-ratio";
import type { Stage } from "./stage";

/** What lies on one canvas. */
export interface Layer {
  readonly stage: Stage;
  /** The player looks elsewhere: where other layers have changed too, this one may show its change a frame later. */
  readonly canWait?: boolean;
  render(canvas: CanvasRenderingContext2D): void;
}

/** Draws a layer on its canvas whenever something on it changes. */
export class LayerView {
  readonly stage: Stage;
  private readonly context: CanvasRenderingContext2D;
  /** The canvas follows what MobX observes like any other view: a change of what the last frame showed is drawn. */
  private readonly shown: Reaction;
  private size: Size = { width: 0, height: 0 };
  private hasWaited = false;

  constructor(
    private readonly canvas: HTMLCanvasElement,
    private readonly layer: Layer,
    private readonly reportError: ReportError,
  ) {
    this.stage = layer.stage;
    this.context = canvas.getContext("2d") as CanvasRenderingContext2D;
    this.shown = new Reaction("canvas", () => this.stage.invalidate());
  }

  /** It shows all, and nothing moves. */
  get resting(): boolean {
    return this.stage.resting && !this.hasWaited;
  }

  resize(size: Size): void {
    this.size = size;
    this.stage.invalidate();
  }

  dispose(): void {
    this.shown.dispose();
    // Phones have room for few canvases, and may keep the pixels of one that is gone for long.
    this.canvas.width = 0;
  }

  update(seconds: number): void {
    guard(this.reportError, "game update", () => this.stage.update(seconds));
  }

  /** Tells whether there was anything to draw. */
  render(isBusy: boolean): boolean {
    this.hasWaited = isBusy && this.stage.isStale && this.layer.canWait === true && !this.hasWaited;
    if (this.hasWaited) return false;
    return this.stage.render(() =>
      this.shown.track(() => guard(this.reportError, "game render", () => this.draw())),
    );
  }

  private draw(): void {
    const { canvas, context } = this;
    const scale = pixelRatio();
    const width = Math.round(this.size.width * scale);
    const height = Math.round(this.size.height * scale);
    if (canvas.width !== width) canvas.width = width;
    if (canvas.height !== height) canvas.height = height;
    context.resetTransform();
    context.clearRect(0, 0, width, height);
    context.scale(scale, scale);
    this.layer.render(context);
  }
}
