import { Reaction } from "mobx";
import type { ReportError } from "../base/report-error";
import { FrameLoop } from "./frame-loop";
import type { Size } from "./geometry";
import { guard } from "./guard";
import type { Stage } from "./stage";

/** What lies on one canvas. */
export interface Layer {
  readonly stage: Stage;
  render(canvas: CanvasRenderingContext2D): void;
}

/** More than three device pixels to a pixel can't be seen, only paid for. */
const sharpest = 3;

/** Draws a layer on its canvas whenever something on it changes. */
export class LayerView {
  private readonly frames: FrameLoop;
  /** The canvas follows what MobX observes like any other view: a change of what the last frame showed is drawn. */
  private readonly shown: Reaction;
  private size: Size = { width: 0, height: 0 };

  constructor(
    private readonly canvas: HTMLCanvasElement,
    private readonly layer: Layer,
    reportError: ReportError,
  ) {
    const { stage } = layer;
    const context = canvas.getContext("2d") as CanvasRenderingContext2D;
    this.shown = new Reaction("canvas", () => stage.invalidate());
    this.frames = new FrameLoop(stage, (seconds) => {
      guard(reportError, "game update", () => stage.update(seconds));
      this.shown.track(() => guard(reportError, "game render", () => this.draw(context)));
    });
  }

  resize(size: Size): void {
    this.size = size;
    this.layer.stage.invalidate();
  }

  pause(): void {
    this.frames.pause();
  }

  resume(): void {
    this.frames.resume();
  }

  dispose(): void {
    this.frames.pause();
    this.shown.dispose();
  }

  private draw(context: CanvasRenderingContext2D): void {
    const scale = Math.min(window.devicePixelRatio, sharpest);
    const width = Math.round(this.size.width * scale);
    const height = Math.round(this.size.height * scale);
    if (this.canvas.width !== width) this.canvas.width = width;
    if (this.canvas.height !== height) this.canvas.height = height;
    context.resetTransform();
    context.clearRect(0, 0, width, height);
    context.scale(scale, scale);
    this.layer.render(context);
  }
}
