import { easeOut } from "../../../base/easing";
import { lerp } from "../../../base/numbers";
import { GameAnimation } from "../../../canvas/game-animation";
import type { Stage } from "../../../canvas/stage";

/** A score that counts up to its new value, with a single beat. Another game's score shows at once. */
export class CountingScore {
  private readonly counting: GameAnimation;
  private before: number;

  constructor(
    stage: Stage,
    private score: number,
  ) {
    this.before = score;
    this.counting = new GameAnimation(stage, 0.45);
  }

  /** Returns what to show for this score now. */
  follow(score: number): number {
    if (score > this.score) {
      this.before = this.shown;
      this.counting.startAnimation();
    } else if (score < this.score) this.counting.cancel();
    this.score = score;
    return this.shown;
  }

  /** How much larger it is than at rest. */
  get beat(): number {
    return this.counting.running ? 0.2 * Math.sin(Math.PI * Math.min(1, 1.5 * this.counting.value)) : 0;
  }

  get shown(): number {
    if (!this.counting.running) return this.score;
    return Math.round(lerp(this.before, this.score, easeOut(this.counting.value)));
  }
}
