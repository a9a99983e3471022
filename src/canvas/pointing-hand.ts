import { CanvoSprite } from "./canvo-sprite";
import type { Point } from "./geometry";
import type { Stage } from "./stage";

/** The position of the fingertip in the picture. */
const fingertip: Point = { x: 12, y: 12 };

/** The hand that shows the player what to do. Its pictures load when it is first shown. */
export class PointingHand {
  private open: CanvoSprite | undefined;
  private pressing: CanvoSprite | undefined;

  constructor(private readonly stage: Stage) {}

  /** Draws the hand with its fingertip on a point. */
  render(
    canvas: CanvasRenderingContext2D,
    { x, y }: Point,
    { isPressing = false, size = 1, opacity = 1 } = {},
  ): void {
    this.load();
    const rect = {
      left: x - fingertip.x * size,
      top: y - fingertip.y * size,
      width: 73.5 * size,
      height: 67.5 * size,
    };
    (isPressing ? this.pressing : this.open)?.render(canvas, rect, opacity);
  }

  private load(): void {
    // Loads both at once, or the hand would be missing at its first press.
    this.open ??= new CanvoSprite(this.stage, "assets/images/user_guide/hand.png");
    this.pressing ??= new CanvoSprite(this.stage, "assets/images/user_guide/hand_press.png");
  }
}
