import type { CDPSession, Locator, Page } from "playwright-core";
import { centreOf, type Point } from "../../src/canvas/geometry";

/** Real touches, any number at a time: a finger may stay where its button is gone. */
export class Fingers {
  private readonly points = new Map<number, Point>();

  private constructor(private readonly session: CDPSession) {}

  static async on(page: Page): Promise<Fingers> {
    return new Fingers(await page.context().newCDPSession(page));
  }

  /** Puts a finger down, or moves it there. */
  async put(finger: number, point: Point): Promise<void> {
    const type = this.points.has(finger) ? "touchMove" : "touchStart";
    this.points.set(finger, point);
    await this.touch(type);
  }

  /** Puts a finger on what can be tapped now. */
  async putOn(target: Locator, finger = 0): Promise<void> {
    await target.click({ trial: true });
    const { x, y, width, height } = (await target.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
    await this.put(finger, centreOf({ left: x, top: y, width, height }));
  }

  async lift(finger = 0): Promise<void> {
    this.points.delete(finger);
    // The browser finds out which one is missing.
    await this.touch(this.points.size > 0 ? "touchMove" : "touchEnd");
  }

  private async touch(type: "touchStart" | "touchMove" | "touchEnd"): Promise<void> {
    const touchPoints = [...this.points].map(([id, point]) => ({ id, ...point }));
    await this.session.send("Input.dispatchTouchEvent", { type, touchPoints });
  }
}
