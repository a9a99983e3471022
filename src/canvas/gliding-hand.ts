import { compareStructural } from "mobx";
import { ease, easeIn, easeOut } from "../base/easing";
import { clamp, lerp } from "../base/numbers";
import { GameAnimation } from "./game-animation";
import type { GameObj } from "./game-obj";
import type { Point } from "./geometry";
import { PointingHand } from "./pointing-hand";
import type { Stage } from "./stage";

/** The shares of each round after which the hand has appeared and has arrived. */
const appeared = 0.3;
const arrived = 0.8;
/** The share of the movement during which the hand lifts the object. */
const lifted = 0.1;

/** Draws the object that the hand drags. `risen`, 0 to 1, is how far it has left its place. */
type DrawDragged = (canvas: CanvasRenderingContext2D, finger: Point, risen: number) => void;

/**
 * A hand that keeps showing how to drag something from one point to another. It moves upwards first: players who copy
 * it drag the piece, while a sideways movement might scroll.
 */
export class GlidingHand implements GameObj {
  private way: { readonly from: Point; readonly to: Point } | undefined;
  private drawDragged: DrawDragged | undefined;
  private readonly round: GameAnimation;
  private readonly hand: PointingHand;

  constructor(stage: Stage) {
    this.round = new GameAnimation(stage, 2);
    this.hand = new PointingHand(stage);
  }

  /** Other points restart the movement. Without points, the hand is hidden. */
  show(from?: Point, to?: Point, drawDragged?: DrawDragged): void {
    this.drawDragged = drawDragged;
    const way = from && to && { from, to };
    if (compareStructural(way, this.way)) return;
    this.way = way;
    this.round.cancel();
  }

  render(canvas: CanvasRenderingContext2D): void {
    if (!this.way) return;
    // Repeats for as long as the hand is shown.
    if (!this.round.running) this.round.startAnimation();
    const { from, to } = this.way;
    const { value } = this.round;
    const gone = clamp((value - appeared) / (arrived - appeared), 0, 1);
    const opacity = Math.min(ease(value / appeared), 1 - ease((value - arrived) / (1 - arrived)));
    const finger = { x: lerp(from.x, to.x, easeIn(gone)), y: lerp(from.y, to.y, easeOut(gone)) };
    const risen = Math.min(gone / lifted, 1);
    if (this.drawDragged && risen > 0) {
      canvas.save();
      canvas.globalAlpha = opacity;
      this.drawDragged(canvas, finger, risen);
      canvas.restore();
    }
    this.hand.render(canvas, finger, { opacity });
  }
}
