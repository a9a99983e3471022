import type { Cancel } from "../base/clock";
import { drawNext } from "../base/frames";
import type { LayerView } from "./layer-view";

/** In seconds. The first step of an animation, when the length of a frame isn't known yet. */
const usualStep = 1 / 60;
/** In seconds. Longer gaps between frames mean that the page was suspended. */
const longestStep = 0.1;

/** Requests frames from the browser while something on the layers changes, and none while they rest. */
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
    // An animation on one layer may change another layer, so all are updated before any is drawn.
    for (const view of this.views) view.update(Math.min(passed, longestStep));
    for (const view of this.views) view.render();
    if (this.views.every(({ resting }) => resting)) this.before = undefined;
    else this.wake();
  }
}
