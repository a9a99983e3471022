import { ease } from "../base/easing";
import { clamp, lerp } from "../base/numbers";
import { GameAnimation } from "./game-animation";
import type { GameObj } from "./game-obj";
import type { Point } from "./geometry";
import { PointingHand } from "./pointing-hand";
import type { Stage } from "./stage";

/** The shares of each round in which the hand has appeared and has arrived. */
const appeared = 0.3;
const arrived = 0.8;

/** Draws what the hand takes along, so far on its way. */
type Burden = (canvas: CanvasRenderingContext2D, gone: number) => void;

/** A hand that shows the way from one point to another, over and over. */
export class GlidingHand implements GameObj {
  private way: { readonly from: Point; readonly to: Point } | undefined;
  private burden: Burden | undefined;
  private readonly round: GameAnimation;
  private readonly hand: PointingHand;

  constructor(stage: Stage) {
    this.round = new GameAnimation(stage, 2);
    this.hand = new PointingHand(stage);
  }

  /** Another start begins another round. Without a way there is no hand. */
  show(from?: Point, to?: Point, burden?: Burden): void {
    this.burden = burden;
    if (from?.x === this.way?.from.x && from?.y === this.way?.from.y) return;
    this.way = from && to && { from, to };
    this.round.cancel();
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (!this.way) return;
    // Goes on for as long as somebody shows it.
    if (!this.round.running) this.round.startAnimation();
    const { from, to } = this.way;
    const { value } = this.round;
    const gone = clamp((value - appeared) / (arrived - appeared), 0, 1);
    const opacity = Math.min(ease(value / appeared), 1 - ease((value - arrived) / (1 - arrived)));
    if (this.burden) {
      canvas.save();
      // What still lies at the start isn't shown twice there.
      canvas.globalAlpha = 0.7 * opacity * Math.min(4 * gone, 1);
      this.burden(canvas, gone);
      canvas.restore();
    }
    this.hand.render(canvas, { x: lerp(from.x, to.x, gone), y: lerp(from.y, to.y, gone) }, { opacity });
  }
}
