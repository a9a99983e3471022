import type { Clock } from "../base/clock";

/** In milliseconds: however short the touch, this long a control looks pressed. */
const shortestPress = 250;

/** In pixels: a finger that travels further doesn't mean to tap. */
const tapSlop = 18;

interface Point {
  readonly clientX: number;
  readonly clientY: number;
}

type Reason = "finger" | "time" | "answer";

/** Follows one finger on a control: how long the control looks pressed, and whether it was a tap or a drag. */
export class PressCycle {
  isTap = false;
  private start: Point = { clientX: 0, clientY: 0 };
  /** The control looks pressed as long as there is one. */
  private readonly reasons = new Set<Reason>();

  constructor(
    private readonly clock: Clock,
    private readonly show: (pressed: boolean) => void,
  ) {}

  down({ clientX, clientY }: Point): void {
    this.start = { clientX, clientY };
    this.isTap = true;
    if (this.reasons.size === 0) {
      this.press("time");
      this.clock.after(shortestPress, () => this.release("time"));
    }
    this.press("finger");
  }

  move({ clientX, clientY }: Point): void {
    if (Math.hypot(clientX - this.start.clientX, clientY - this.start.clientY) > tapSlop) this.cancel();
  }

  up(): void {
    this.release("finger");
  }

  cancel(): void {
    this.isTap = false;
    this.up();
  }

  /** The control stays pressed until what the tap has asked for is there. */
  async waitFor(answer: Promise<unknown>): Promise<void> {
    this.press("answer");
    await answer;
    this.release("answer");
  }

  private press(reason: Reason): void {
    if (this.reasons.size === 0) this.show(true);
    this.reasons.add(reason);
  }

  private release(reason: Reason): void {
    if (this.reasons.delete(reason) && this.reasons.size === 0) this.show(false);
  }
}
