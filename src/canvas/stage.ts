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

  /** Leaves something to a later frame, after so many others. Whoever can't wait calls what it answers. */
  postpone(frames: number, act: () => void): () => void {
    let left = frames;
    const waiting = {
      running: true,
      drawsNothing: true,
      update: () => {
        if (left-- === 0) finish();
      },
    };
    const finish = () => {
      if (!waiting.running) return;
      waiting.running = false;
      act();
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

/**
 * This frame has enough to do: the next one shows what it has changed, and does this first. The stages are those of one
 * game, in the order in which they move on.
 */
export function showInNextFrame(stages: readonly Stage[], act: () => void): void {
  for (const stage of stages) stage.isHeld = true;
  stages[0]?.postpone(0, () => {
    for (const stage of stages) stage.isHeld = false;
    act();
  });
}
