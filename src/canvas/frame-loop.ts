import type { Cancel } from "../base/clock";
import { drawNext } from "../base/frames";
import type { LayerView } from "./layer-view";

/** In seconds. What begins to move shows it in its first frame, in which nobody knows yet how long frames are. */
const usualStep = 1 / 60;
/** A frame that took longer than this was no frame: the page had been asleep. */
const longestStep = 0.1;

/** Asks the browser for frames while something on the layers changes, and for none while they rest. */
export class FrameLoop {
  private request: Cancel | undefined;
  private before: number | undefined;
  private paused = false;

  constructor(private readonly views: readonly LayerView[]) {
    for (const { stage } of views) stage.onWake = () => this.wake();
    this.wake();
  }

  pause(): void {
    this.paused = true;
    this.request?.();
    this.request = undefined;
    this.before = undefined;
  }

  resume(): void {
    this.paused = false;
    this.wake();
  }

  private wake(): void {
    if (this.paused) return;
    this.request ??= drawNext((now) => this.frame(now));
  }

  private frame(now: number): void {
    const passed = this.before === undefined ? usualStep : (now - this.before) / 1000;
    this.request = undefined;
    this.before = now;
    // What moves on one layer may change another one: all are drawn as they are at this moment.
    for (const view of this.views) view.update(Math.min(passed, longestStep));
    for (const view of this.views) view.render();
    if (this.views.every(({ resting }) => resting)) this.before = undefined;
    else this.wake();
  }
}
