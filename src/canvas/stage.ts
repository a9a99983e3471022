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

  /**
   * Leaves something to the moment right after so many frames: the next one shows it, and has little else to do. Whoever
   * can't wait calls what it answers.
   */
  postpone(frames: number, act: () => void): () => void {
    let left = frames;
    let isDone = false;
    const finish = () => {
      if (isDone) return;
      isDone = true;
      act();
    };
    const waiting = {
      running: true,
      drawsNothing: true,
      update: () => {
        left -= 1;
        waiting.running = left > 0;
        if (!waiting.running) setTimeout(finish);
      },
    };
    this.start(waiting);
    return finish;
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
