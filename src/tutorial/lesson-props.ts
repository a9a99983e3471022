import type { GameButton } from "../canvas/game-button";
import type { CanvasPart } from "../puzzle/canvas/game-parts";

/** Shows the props only when the player can use them. */
export class LessonProps implements CanvasPart {
  constructor(
    private readonly props: CanvasPart,
    private readonly areShown: () => boolean,
  ) {}

  get buttons(): readonly GameButton[] {
    return this.areShown() ? this.props.buttons : [];
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (this.areShown()) this.props.render(canvas);
  }
}
