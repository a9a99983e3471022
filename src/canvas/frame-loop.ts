import type { Stage } from "./stage";

/** A frame that took longer than this was no frame: the page had been asleep. */
const longestStep = 0.1;

/** Asks the browser for frames while the stage has something to show, and for none while it rests. */
export class FrameLoop {
  private request: number | undefined;
  private before: number | undefined;
  private paused = false;

  constructor(
    private readonly stage: Stage,
    private readonly draw: (seconds: number) => void,
  ) {
    stage.onWake = () => this.wake();
    this.wake();
  }

  pause(): void {
    this.paused = true;
    if (this.request !== undefined) cancelAnimationFrame(this.request);
    this.request = undefined;
    this.before = undefined;
  }

  resume(): void {
    this.paused = false;
    this.wake();
  }

  private wake(): void {
    if (this.paused) return;
    this.request ??= requestAnimationFrame((now) => this.frame(now));
  }

  private frame(now: number): void {
    const seconds = Math.min((now - (this.before ?? now)) / 1000, longestStep);
    this.request = undefined;
    this.before = now;
    this.draw(seconds);
    if (this.stage.resting) this.before = undefined;
    else this.wake();
  }
}
