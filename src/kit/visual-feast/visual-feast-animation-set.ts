import type { Mover } from "../../canvas/stage";

/** Plays several animations as one. */
export class VisualFeastAnimationSet implements Mover {
  running = true;

  constructor(
    private readonly animations: readonly Mover[],
    private readonly onComplete: () => void,
  ) {}

  update(seconds: number): void {
    for (const animation of this.animations) animation.update(seconds);
    if (this.animations.some(({ running }) => running)) return;
    this.running = false;
    this.onComplete();
  }
}
