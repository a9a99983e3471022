import { type Easing, ease, elasticOut } from "../../../base/easing";
import { clamp } from "../../../base/numbers";
import type { GameObj } from "../../../canvas/game-obj";
import type { GameToast } from "../../../canvas/game-toast";
import type { Point } from "../../../canvas/geometry";

/** After this share of its movement, the spring is no longer visible. */
const settled = 2 / 3;

interface Motion {
  /** The share of its time after which it leaves. */
  readonly leaves: number;
  readonly spring: Easing;
  /** How it changes while it leaves. */
  readonly end: { readonly scale: number; readonly rise: number };
}

export const floating: Motion = { leaves: 0.75, spring: elasticOut(0.4), end: { scale: 1, rise: 50 } };
export const bouncing: Motion = { leaves: 0.85, spring: elasticOut(0.35), end: { scale: 0, rise: 0 } };
export const swinging: Motion = { ...bouncing, spring: elasticOut(0.5) };

/** Pops up over the board after a drop, and is gone a second later. */
export class ScoreDialog implements GameToast {
  readonly seconds = 1;

  constructor(
    /** Drawn around (0, 0). */
    private readonly content: GameObj,
    private readonly centre: Point,
    private readonly size: number,
    private readonly motion: Motion,
  ) {}

  restsAt(progress: number): boolean {
    const { leaves } = this.motion;
    return progress > settled * leaves && progress < leaves;
  }

  render(canvas: CanvasRenderingContext2D, progress: number): void {
    const { content, centre, size } = this;
    const { leaves, spring, end } = this.motion;
    const gone = ease(clamp((progress - leaves) / (1 - leaves), 0, 1));
    const scale = size * spring(progress / leaves) * (1 - gone * (1 - end.scale));
    canvas.save();
    canvas.translate(centre.x, centre.y);
    canvas.scale(scale, scale);
    canvas.translate(0, -end.rise * gone);
    canvas.globalAlpha *= 1 - gone;
    content.render(canvas);
    canvas.restore();
  }
}
