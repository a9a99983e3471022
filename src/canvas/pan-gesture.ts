import { distance, type Point } from "./geometry";

/** How a game responds to the finger. */
export interface PanTarget {
  onPanStart(point: Point): void;
  onPanUpdate(point: Point): void;
  onPanEnd(): void;
  onPanCancel(): void;
  onTap?(point: Point): void;
}

/** In pixels. A touch that ends closer to where it began is a tap. */
export const tapTravel = 5;

/** Follows exactly one finger at a time. A pan that ends close to where it began also counts as a tap. */
export class PanGesture {
  private followed: number | undefined;
  private start: Point = { x: 0, y: 0 };
  private last: Point = this.start;

  constructor(private readonly target: PanTarget) {}

  down(pointer: number, point: Point): void {
    // If a pointer goes down twice, the browser hasn't reported that it was lifted.
    if (pointer === this.followed) this.cancel();
    if (this.followed !== undefined) return;
    this.followed = pointer;
    this.start = point;
    this.last = point;
    this.target.onPanStart(point);
  }

  move(pointer: number, point: Point): void {
    if (pointer !== this.followed || distance(point, this.last) === 0) return;
    this.last = point;
    this.target.onPanUpdate(point);
  }

  up(pointer: number): void {
    if (pointer !== this.followed) return;
    this.followed = undefined;
    try {
      if (distance(this.last, this.start) < tapTravel) this.target.onTap?.(this.start);
    } finally {
      this.target.onPanEnd();
    }
  }

  /** The followed finger is lost, or something else takes over. */
  cancel(pointer = this.followed): void {
    if (this.followed === undefined || pointer !== this.followed) return;
    this.followed = undefined;
    this.target.onPanCancel();
  }
}
