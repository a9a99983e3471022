import { compareStructural } from "mobx";
import { ease, easeIn, easeOut } from "../base/easing";
import { clamp, lerp } from "../base/numbers";
import { GameAnimation } from "./game-animation";
import type { GameObj } from "./game-obj";
import type { Point } from "./geometry";
import { PointingHand } from "./pointing-hand";
import type { Stage } from "./stage";

/** The shares of each round in which the hand has appeared and has arrived. */
const appeared = 0.3;
const arrived = 0.8;
/** The share of its way on which it lifts what it takes along. */
const lifted = 0.1;

/** Draws what the finger takes along, which has risen so far out of its place. */
type Burden = (canvas: CanvasRenderingContext2D, finger: Point, risen: number) => void;

/**
 * A hand that shows the way from one point to another, over and over. Whoever follows its finger does the right thing:
 * it goes upwards first, where others might scroll.
 */
export class GlidingHand implements GameObj {
  private way: { readonly from: Point; readonly to: Point } | undefined;
  private burden: Burden | undefined;
  private readonly round: GameAnimation;
  private readonly hand: PointingHand;

  constructor(stage: Stage) {
    this.round = new GameAnimation(stage, 2);
    this.hand = new PointingHand(stage);
  }

  /** Another way begins another round. Without one there is no hand. */
  show(from?: Point, to?: Point, burden?: Burden): void {
    this.burden = burden;
    const way = from && to && { from, to };
    if (compareStructural(way, this.way)) return;
    this.way = way;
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
    const finger = { x: lerp(from.x, to.x, easeIn(gone)), y: lerp(from.y, to.y, easeOut(gone)) };
    const risen = Math.min(gone / lifted, 1);
    if (this.burden && risen > 0) {
      canvas.save();
      canvas.globalAlpha = opacity;
      this.burden(canvas, finger, risen);
      canvas.restore();
    }
    this.hand.render(canvas, finger, { opacity });
  }
}
