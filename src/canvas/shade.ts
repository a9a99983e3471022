import type { Cancel } from "../base/clock";
import { type Rect, rectAround } from "./geometry";
import type { Layer } from "./layer-view";
import type { Pictures } from "./pictures";
import { Stage } from "./stage";

/** Darkens the layers below it while anything requests that. This only changes a style, so nothing is drawn. */
export class Shade implements Layer {
  readonly stage: Stage;
  readonly area: Rect = rectAround({ x: 0, y: 0 }, 1);
  private canvas: HTMLCanvasElement | undefined;
  private readonly wishes = new Set<{ readonly opacity: number }>();

  constructor(pictures: Pictures) {
    this.stage = new Stage(pictures);
  }

  onShow(canvas: HTMLCanvasElement): void {
    this.canvas = canvas;
    // It starts without a transition.
    canvas.className = "game-shade";
    canvas.style.opacity = `${this.opacity}`;
  }

  /** Returns the function that ends it. If another request follows shortly, the change between them is smooth. */
  darken(opacity: number): Cancel {
    const wish = { opacity };
    this.wishes.add(wish);
    this.show();
    return () => {
      this.wishes.delete(wish);
      this.show();
    };
  }

  render(): void {}

  private get opacity(): number {
    return Math.max(0, ...[...this.wishes].map((wish) => wish.opacity));
  }

  private show(): void {
    if (!this.canvas) return;
    this.canvas.className = `game-shade ${this.opacity > 0 ? "dark" : "light"}`;
    this.canvas.style.opacity = `${this.opacity}`;
  }
}
