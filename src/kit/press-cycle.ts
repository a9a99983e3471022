import type { Clock } from "../base/clock";

/** In milliseconds: however short the touch, this long a control looks pressed. */
const shortestPress = 250;

/** In pixels: a finger that travels further doesn't mean to tap. */
const tapSlop = 18;

interface Point {
  readonly clientX: number;
  readonly clientY: number;
}

/** Follows one finger on a control: how long the control looks pressed, and whether it was a tap or a drag. */
export class PressCycle {
  isTap = false;
  private start: Point = { clientX: 0, clientY: 0 };
  private pressed = false;
  private released = false;
  private heldLongEnough = false;

  constructor(
    private readonly clock: Clock,
    private readonly show: (pressed: boolean) => void,
  ) {}

  down({ clientX, clientY }: Point): void {
    this.start = { clientX, clientY };
    this.isTap = true;
    this.released = false;
    if (this.pressed) return;
    this.heldLongEnough = false;
    this.setPressed(true);
    this.clock.after(shortestPress, () => {
      this.heldLongEnough = true;
      this.settle();
    });
  }

  move({ clientX, clientY }: Point): void {
    if (Math.hypot(clientX - this.start.clientX, clientY - this.start.clientY) > tapSlop) this.cancel();
  }

  up(): void {
    this.released = true;
    this.settle();
  }

  cancel(): void {
    this.isTap = false;
    this.up();
  }

  private settle(): void {
    if (this.pressed && this.released && this.heldLongEnough) this.setPressed(false);
  }

  private setPressed(pressed: boolean): void {
    this.pressed = pressed;
    this.show(pressed);
  }
}
