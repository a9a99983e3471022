import type { GameObj } from "../../canvas/game-obj";
import { type Point, rectAround } from "../../canvas/geometry";
import { VisualFeastAnimation } from "./visual-feast-animation";

const size = 24;

/** One picture that flies from where a reward was earned to its counter. */
export class Coin implements GameObj {
  readonly animation: VisualFeastAnimation;
  private centre: Point;

  constructor(
    private readonly image: CanvasImageSource,
    start: Point,
    end: Point,
    timing: { readonly delayed: number; readonly duration: number },
  ) {
    this.centre = start;
    this.animation = new VisualFeastAnimation({
      ...timing,
      onUpdate: (_, progress) => {
        this.centre = pointOnPath(start, end, progress);
      },
    });
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (!this.animation.isVisible) return;
    const { left, top, width, height } = rectAround(this.centre, size);
    canvas.drawImage(this.image, left, top, width, height);
  }
}

/** A curve that draws back a little, overshoots the end to the side, and swings in from there. */
export function pointOnPath(start: Point, end: Point, share: number): Point {
  const left = 1 - share;
  const along = (from: number, to: number, first: number, second: number) =>
    left ** 3 * from +
    3 * left ** 2 * share * (from + first * (to - from)) +
    3 * left * share ** 2 * (from + second * (to - from)) +
    share ** 3 * to;
  return { x: along(start.x, end.x, -0.2, 1.2), y: along(start.y, end.y, 0.2, 0.8) };
}
