import type { GameButton } from "../canvas/game-button";
import type { CanvasPart } from "../puzzle/canvas/furniture";

/** The props, which come only when the player has a use for them. */
export class LessonProps implements CanvasPart {
  constructor(
    private readonly props: CanvasPart,
    private readonly areOut: () => boolean,
  ) {}

  get buttons(): readonly GameButton[] {
    return this.areOut() ? this.props.buttons : [];
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (this.areOut()) this.props.render(canvas);
  }
}
