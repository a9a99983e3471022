import { Reaction } from "mobx";
import type { ReportError } from "../base/report-error";
import type { Rect, Size } from "./geometry";
import { guard } from "./guard";
import { onPixels, pixelRatio } from "./pixel-ratio";
import { smoothPictures } from "./smooth-pictures";
import type { Stage } from "./stage";

/** What is drawn on one canvas. */
export interface Layer {
  readonly stage: Stage;
  /** The part of the game that it covers; all of it by default. */
  readonly area?: Rect | undefined;
  render(canvas: CanvasRenderingContext2D): void;
  /** Called with the canvas on which the layer is drawn. */
  onShow?(canvas: HTMLCanvasElement): void;
}

const nothing: Rect = { left: 0, top: 0, width: 0, height: 0 };

/** Draws a layer on its canvas whenever something on it changes. */
export class LayerView {
  readonly stage: Stage;
  private readonly context: CanvasRenderingContext2D;
  /** Like any other view, the canvas follows MobX: it is redrawn when anything that the last frame has read changes. */
  private readonly shown: Reaction;
  private whole: Rect = nothing;
  /** The area that the canvas covers now. */
  private area: Rect = nothing;
  private place: Rect = nothing;
  private scale = 1;

  constructor(
    private readonly canvas: HTMLCanvasElement,
    private readonly layer: Layer,
    private readonly reportError: ReportError,
  ) {
    this.stage = layer.stage;
    this.context = canvas.getContext("2d") as CanvasRenderingContext2D;
    this.shown = new Reaction("canvas", () => this.stage.invalidate());
    // A phone may have lost the canvas's content and settings while it slept.
    canvas.addEventListener("contextrestored", () => {
      this.area = nothing;
      this.stage.invalidate();
    });
    layer.onShow?.(canvas);
  }

  /** Whether it is up to date and nothing on it moves. */
  get resting(): boolean {
    return this.stage.resting && !this.stage.isStale;
  }

  resize(size: Size): void {
    this.whole = { left: 0, top: 0, ...size };
    this.scale = pixelRatio();
    this.area = nothing;
    this.stage.invalidate();
  }

  dispose(): void {
    this.shown.dispose();
    // Phones have memory for few canvases, and may keep the pixels of an unused one for a long time.
    this.canvas.width = 0;
  }

  update(seconds: number): void {
    if (!this.stage.resting) guard(this.reportError, "PuzzleGame update", () => this.stage.update(seconds));
  }

  render(): void {
    const { stage } = this;
    if (!stage.isStale || stage.isHeld) return;
    stage.isStale = false;
    this.shown.track(() => guard(this.reportError, "PuzzleGame render", () => this.draw()));
  }

  private draw(): void {
    const { layer, context, scale } = this;
    this.cover(layer.area ?? this.whole);
    const { left, top, width, height } = this.place;
    context.setTransform(scale, 0, 0, scale, -left * scale, -top * scale);
    context.clearRect(left, top, width, height);
    layer.render(context);
  }

  private cover(area: Rect): void {
    if (area === this.area) return;
    this.area = area;
    this.place = onPixels(area, this.scale);
    const { canvas, place, scale } = this;
    for (const side of ["left", "top", "width", "height"] as const) canvas.style[side] = `${place[side]}px`;
    canvas.width = Math.round(place.width * scale);
    canvas.height = Math.round(place.height * scale);
    smoothPictures(this.context);
  }
}
