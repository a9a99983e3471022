import { clamp } from "../../base/numbers";
import type { Mover, Stage } from "../../canvas/stage";

/** In seconds: how long a fling takes to stop. */
const flingTime = 0.8;

/** How far the tray is scrolled, and its movement after a fling. */
export class TrayScroll implements Mover {
  /** How far the tray's start is to the left of the screen, as a negative number. */
  offset = 0;
  /** In pixels per second. */
  private speed = 0;
  private loss = 0;

  constructor(
    private readonly stage: Pick<Stage, "start" | "invalidate">,
    /** The offset at which the tray shows its end. */
    private readonly end: () => number,
  ) {}

  get running(): boolean {
    return this.speed !== 0 || this.offset < this.end();
  }

  /** Whether there is more to see in this direction. */
  canMove(distance: number): boolean {
    return distance < 0 ? this.offset > this.end() + 0.001 : this.offset < -0.001;
  }

  moveBy(distance: number): void {
    this.offset = clamp(this.offset + distance, this.end(), 0);
    this.stage.invalidate();
  }

  fling(speed: number): void {
    this.speed = speed;
    this.loss = Math.abs(speed) / flingTime;
    this.stage.start(this);
  }

  stop(): void {
    this.speed = 0;
  }

  /** Scrolls back to the end of a tray that has become shorter. */
  follow(): void {
    if (this.offset < this.end()) this.stage.start(this);
  }

  update(seconds: number): void {
    const missing = this.end() - this.offset;
    if (missing > 1) {
      this.offset += missing * Math.min(1, 15 * seconds);
      return;
    }
    this.moveBy(this.speed * seconds);
    const left = Math.abs(this.speed) - this.loss * seconds;
    this.speed = left < 1 ? 0 : Math.sign(this.speed) * left;
  }
}
