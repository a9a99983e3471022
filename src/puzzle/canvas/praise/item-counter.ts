import { GameAnimation } from "../../../canvas/game-animation";
import type { Rect } from "../../../canvas/geometry";
import type { Stage } from "../../../canvas/stage";

/** Counts items as the player sees them: each when it lands, though it was collected when it set out. */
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

  /** How many are missing in the frame that is being drawn. */
  follow(): number {
    const missing = this.missingNow();
    // More are missing when another game has begun.
    if (this.flying === 0 || missing > this.shown) this.shown = missing;
    return this.shown;
  }

  /** From 0 to 1 and back: it beats when something has landed. */
  get beat(): number {
    return Math.sin(Math.PI * this.landing.value);
  }

  takeOff(): void {
    this.flying += 1;
  }

  land(): void {
    this.flying -= 1;
    this.shown = Math.max(this.missingNow(), this.shown - 1);
    // Several in a row don't cut each other's beat short.
    if (!this.landing.running) this.landing.startAnimation();
  }
}
