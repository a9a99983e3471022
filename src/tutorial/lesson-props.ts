import type { Point } from "../canvas/geometry";
import type { CanvasPart } from "../puzzle/canvas/furniture";

/** The props, which come only when the player has a use for them. */
export class LessonProps implements CanvasPart {
  constructor(
    private readonly props: CanvasPart,
    private readonly areOut: () => boolean,
  ) {}

  tap(point: Point): void {
    if (this.areOut()) this.props.tap(point);
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (this.areOut()) this.props.render(canvas);
  }
}
