import { GameAnimation } from "../../../canvas/game-animation";
import type { Rect } from "../../../canvas/geometry";
import type { Stage } from "../../../canvas/stage";

/** Counts missing items as the player sees them: one counts when it arrives, not when it is collected. */
export class ItemCounter {
  private readonly landing: GameAnimation;
  private flying = 0;
  private shown: number;

  constructor(
    stage: Stage,
    /** Where the items fly to. */
    readonly place: Rect,
    private readonly missingNow: () => number,
  ) {
    this.landing = new GameAnimation(stage, 0.25);
    this.shown = missingNow();
  }

  /** Returns how many are missing in the current frame. */
  follow(): number {
    const missing = this.missingNow();
    // If more are missing than before, another game has started.
    if (this.flying === 0 || missing > this.shown) this.shown = missing;
    return this.shown;
  }

  /** From 0 to 1 and back: the counter beats when an item arrives. */
  get beat(): number {
    return Math.sin(Math.PI * this.landing.value);
  }

  takeOff(): void {
    this.flying += 1;
  }

  land(): void {
    this.flying -= 1;
    this.shown = Math.max(this.missingNow(), this.shown - 1);
    // Items that arrive together don't interrupt each other's beat.
    if (!this.landing.running) this.landing.startAnimation();
  }
}
