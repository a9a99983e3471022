import { easeIn } from "../../../base/easing";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import { GameAnimation } from "../../../canvas/game-animation";
import type { GameObj } from "../../../canvas/game-obj";
import { centreOf, type Rect } from "../../../canvas/geometry";
import type { Stage } from "../../../canvas/stage";

/** A hand that zooms in on a piece and presses it, twice a second. */
export class TrayRotateGuide implements GameObj {
  private slot: Rect | undefined;
  private readonly zoom: GameAnimation;
  private readonly press: GameAnimation;
  private hand: CanvoSprite | undefined;
  private pressingHand: CanvoSprite | undefined;

  constructor(private readonly stage: Stage) {
    this.zoom = new GameAnimation(stage, 0.25, { curve: easeIn });
    this.press = new GameAnimation(stage, 0.5);
  }

  /** Without a slot there is no hand. */
  pointAt(slot: Rect | undefined): void {
    if (slot === this.slot) return;
    this.slot = slot;
    this.zoom.cancel();
    this.press.cancel();
    if (!slot) return;
    this.hand ??= new CanvoSprite(this.stage, "assets/images/user_guide/hand.png");
    this.pressingHand ??= new CanvoSprite(this.stage, "assets/images/user_guide/hand_press.png");
    this.zoom.startAnimation();
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (!this.slot) return;
    // Goes on for as long as somebody shows it.
    if (!this.press.running) this.press.startAnimation();
    const { x, y } = centreOf(this.slot);
    const size = this.zoom.running ? this.zoom.value : 1;
    const hand = this.press.value > 0.5 ? this.pressingHand : this.hand;
    hand?.render(canvas, { left: x - 5, top: y - 12, width: 73.5 * size, height: 67.5 * size });
  }
}
