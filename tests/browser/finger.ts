import type { CDPSession } from "playwright-core";
import { lerp } from "../../src/base/numbers";
import type { Point } from "../../src/canvas/geometry";
import type { Pointer } from "./hand";

/** In frames: a practised player needs half a second from the tray to the board. */
const travel = 30;

/** One of several fingers on the screen. Browsers send its moves to the page once per frame. */
export class Finger implements Pointer {
  private point: Point = { x: 0, y: 0 };
  private isDown = false;

  constructor(
    private readonly session: CDPSession,
    private readonly id = 0,
  ) {}

  async down(): Promise<void> {
    this.isDown = true;
    await this.touch("touchStart", this.point);
  }

  async move(x: number, y: number, { steps = 1 } = {}): Promise<void> {
    const from = this.point;
    this.point = { x, y };
    if (!this.isDown) return;
    const frames = steps > 1 ? travel : 1;
    for (let frame = 1; frame <= frames; frame++) {
      const share = frame / frames;
      await this.touch("touchMove", { x: lerp(from.x, x, share), y: lerp(from.y, y, share) });
    }
  }

  async up(): Promise<void> {
    this.isDown = false;
    await this.touch("touchEnd", this.point);
  }

  private async touch(type: "touchStart" | "touchMove" | "touchEnd", point: Point): Promise<void> {
    await this.session.send("Input.dispatchTouchEvent", { type, touchPoints: [{ ...point, id: this.id }] });
  }
}
