import { ease } from "../../../base/easing";
import { lerp } from "../../../base/numbers";
import { GameAnimation } from "../../../canvas/game-animation";
import type { GameObj } from "../../../canvas/game-obj";
import { centreOf, type Rect } from "../../../canvas/geometry";
import { PointingHand } from "../../../canvas/pointing-hand";
import type { Stage } from "../../../canvas/stage";

/** A hand that shows the way from a piece to the holder slot, over and over. */
export class TrayHolderGuide implements GameObj {
  private slot: Rect | undefined;
  private readonly way: GameAnimation;
  private readonly hand: PointingHand;

  constructor(
    stage: Stage,
    private readonly holder: Rect,
  ) {
    this.way = new GameAnimation(stage, 2, { curve: ease });
    this.hand = new PointingHand(stage);
  }

  /** Without a slot there is no hand. */
  pointAt(slot: Rect | undefined): void {
    if (slot === this.slot) return;
    this.slot = slot;
    this.way.cancel();
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (!this.slot) return;
    // Goes on for as long as somebody shows it.
    if (!this.way.running) this.way.startAnimation();
    const from = centreOf(this.slot);
    const to = centreOf(this.holder);
    this.hand.render(canvas, {
      x: lerp(from.x, to.x, this.way.value),
      y: lerp(from.y, to.y, this.way.value),
    });
  }
}
