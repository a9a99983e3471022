import { easeIn } from "../base/easing";
import { GameAnimation } from "./game-animation";
import type { GameObj } from "./game-obj";
import type { Point } from "./geometry";
import { PointingHand } from "./pointing-hand";
import type { Stage } from "./stage";

/** A hand that zooms in on a place and presses it, twice a second. */
export class PressingHand implements GameObj {
  private place: Point | undefined;
  private readonly zoom: GameAnimation;
  private readonly press: GameAnimation;
  private readonly hand: PointingHand;

  constructor(stage: Stage) {
    this.zoom = new GameAnimation(stage, 0.25, { curve: easeIn });
    this.press = new GameAnimation(stage, 0.5);
    this.hand = new PointingHand(stage);
  }

  /** Without a place, the hand is hidden. */
  show(place?: Point): void {
    if (place?.x === this.place?.x && place?.y === this.place?.y) return;
    this.place = place;
    this.zoom.cancel();
    this.press.cancel();
    if (place) this.zoom.startAnimation();
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (!this.place) return;
    // Repeats for as long as the hand is shown.
    if (!this.press.running) this.press.startAnimation();
    const size = this.zoom.running ? this.zoom.value : 1;
    this.hand.render(canvas, this.place, { isPressing: this.press.value > 0.5, size });
  }
}
