import { later } from "../base/frames";
import type { Pictures } from "./pictures";

/** Something that moves by itself: the stage updates it in each frame until it stops running. */
export interface Mover {
  update(seconds: number): void;
  readonly running: boolean;
  /** Whether its step changes nothing on the canvas: because it waits, is hidden, or moves the canvas as a whole. */
  readonly drawsNothing?: boolean;
}

/** What the objects of one canvas share. It knows what moves, so that nothing is drawn while nothing changes. */
export class Stage {
  private readonly movers = new Set<Mover>();
  /** Whether something has changed since the stage was last drawn. */
  isStale = true;
  /** Whether changes aren't to be shown yet. */
  isHeld = false;
  private isClosed = false;
  /** Set by the canvas that shows the stage; called whenever a new frame is due. */
  onWake: () => void = () => {};

  constructor(readonly pictures: Pictures) {}

  /** Whether nothing moves. */
  get resting(): boolean {
    return this.movers.size === 0;
  }

  /** Requests a redraw, since something has changed. */
  invalidate(): void {
    this.isStale = true;
    this.onWake();
  }

  start(mover: Mover): void {
    this.movers.add(mover);
    if (!mover.drawsNothing) this.isStale = true;
    this.onWake();
  }

  /** Leaves work to a later frame. It is dropped if the game is closed first. */
  later(act: () => void): void {
    later(() => {
      if (!this.isClosed) act();
    });
  }

  close(): void {
    this.isClosed = true;
  }

  /** Advances by one frame. Movers that are started meanwhile take their first step in the next frame. */
  update(seconds: number): void {
    for (const mover of [...this.movers]) {
      // Removed first, so that a mover that throws doesn't do so in every frame.
      this.movers.delete(mover);
      mover.update(seconds);
      if (!mover.drawsNothing) this.isStale = true;
      if (mover.running) this.movers.add(mover);
    }
  }
}
