import { later } from "../base/frames";
import type { Pictures } from "./pictures";

/** Something that moves by itself: the stage asks it for a step each frame, until it has come to rest. */
export interface Mover {
  update(seconds: number): void;
  readonly running: boolean;
  /** Its step changes nothing on the canvas: it waits, it is hidden, or it moves the canvas as a whole. */
  readonly drawsNothing?: boolean;
}

/** What the objects of one canvas share. It knows what moves, so that nothing is drawn while nothing changes. */
export class Stage {
  private readonly movers = new Set<Mover>();
  /** Something looks different from the last time that it was drawn. */
  isStale = true;
  /** What has changed isn't to be seen yet. */
  isHeld = false;
  private isClosed = false;
  /** Set by the canvas that shows the stage; called whenever a new frame is due. */
  onWake: () => void = () => {};

  constructor(readonly pictures: Pictures) {}

  /** Nothing moves. */
  get resting(): boolean {
    return this.movers.size === 0;
  }

  /** Something looks different now: draw once more. */
  invalidate(): void {
    this.isStale = true;
    this.onWake();
  }

  start(mover: Mover): void {
    this.movers.add(mover);
    if (!mover.drawsNothing) this.isStale = true;
    this.onWake();
  }

  /** Leaves work to a later frame. It ends with the game. */
  later(act: () => void): void {
    later(() => {
      if (!this.isClosed) act();
    });
  }

  close(): void {
    this.isClosed = true;
  }

  /** One frame on. Movers that are started on the way take their first step in the next frame. */
  update(seconds: number): void {
    for (const mover of [...this.movers]) {
      // One that fails is gone, and can't fail again in every frame.
      this.movers.delete(mover);
      mover.update(seconds);
      if (!mover.drawsNothing) this.isStale = true;
      if (mover.running) this.movers.add(mover);
    }
  }
}
