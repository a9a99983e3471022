import { CanvoSprite } from "./canvo-sprite";
import type { Point } from "./geometry";
import type { Stage } from "./stage";

/** The hand that shows the player what to do. Its pictures load when somebody first shows it. */
export class PointingHand {
  private open: CanvoSprite | undefined;
  private pressing: CanvoSprite | undefined;

  constructor(private readonly stage: Stage) {}

  /** Draws the hand with its upper left corner at a point. */
  render(
    canvas: CanvasRenderingContext2D,
    { x, y }: Point,
    { isPressing = false, size = 1, opacity = 1 } = {},
  ): void {
    this.load();
    const rect = { left: x, top: y, width: 73.5 * size, height: 67.5 * size };
    (isPressing ? this.pressing : this.open)?.render(canvas, rect, opacity);
  }

  private load(): void {
    // Both at once, or the first press would show no hand.
    this.open ??= new CanvoSprite(this.stage, "assets/images/user_guide/hand.png");
    this.pressing ??= new CanvoSprite(this.stage, "assets/images/user_guide/hand_press.png");
  }
}
