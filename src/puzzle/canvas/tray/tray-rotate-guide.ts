import { easeIn } from "../../../base/easing";
import { GameAnimation } from "../../../canvas/game-animation";
import type { GameObj } from "../../../canvas/game-obj";
import { centreOf, type Rect } from "../../../canvas/geometry";
import { PointingHand } from "../../../canvas/pointing-hand";
import type { Stage } from "../../../canvas/stage";

/** A hand that zooms in on a piece and presses it, twice a second. */
export class TrayRotateGuide implements GameObj {
  private slot: Rect | undefined;
  private readonly zoom: GameAnimation;
  private readonly press: GameAnimation;
  private readonly hand: PointingHand;

  constructor(stage: Stage) {
    this.zoom = new GameAnimation(stage, 0.25, { curve: easeIn });
    this.press = new GameAnimation(stage, 0.5);
    this.hand = new PointingHand(stage);
  }

  /** Without a slot there is no hand. */
  pointAt(slot: Rect | undefined): void {
    if (slot === this.slot) return;
    this.slot = slot;
    this.zoom.cancel();
    this.press.cancel();
    if (slot) this.zoom.startAnimation();
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (!this.slot) return;
    // Goes on for as long as somebody shows it.
    if (!this.press.running) this.press.startAnimation();
    const { x, y } = centreOf(this.slot);
    const size = this.zoom.running ? this.zoom.value : 1;
    this.hand.render(canvas, { x: x - 5, y: y - 12 }, { isPressing: this.press.value > 0.5, size });
  }
}
