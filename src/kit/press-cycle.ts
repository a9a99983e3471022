import type { Clock } from "../base/clock";

/** In milliseconds: a control looks pressed for at least this long, however short the touch. */
const shortestPress = 250;

/** In pixels: a finger that moves further isn't tapping. */
const tapSlop = 18;

interface Point {
  readonly clientX: number;
  readonly clientY: number;
}

type Reason = "finger" | "time" | "answer";

/** Tracks one finger on a control: how long the control looks pressed, and whether it was a tap or a drag. */
export class PressCycle {
  isTap = false;
  private start: Point = { clientX: 0, clientY: 0 };
  /** The control looks pressed while there is at least one reason. */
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

  /** The control stays pressed until the result of the tap is visible. */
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
