import type { CDPSession, Locator, Page } from "playwright-core";
import { centreOf, type Point } from "../../src/canvas/geometry";
import { Finger } from "./finger";

/** Real touches, any number at a time: a finger may stay where its button is gone. */
export class Fingers {
  private readonly down = new Map<number, Finger>();

  private constructor(private readonly session: CDPSession) {}

  static async on(page: Page): Promise<Fingers> {
    return new Fingers(await page.context().newCDPSession(page));
  }

  /** Puts a finger down, or moves it there. */
  async put(id: number, { x, y }: Point): Promise<void> {
    const known = this.down.get(id);
    const finger = known ?? new Finger(this.session, id);
    this.down.set(id, finger);
    await finger.move(x, y);
    if (!known) await finger.down();
  }

  /** Puts a finger on what can be tapped now. */
  async putOn(target: Locator, id = 0): Promise<void> {
    await target.click({ trial: true });
    const { x, y, width, height } = (await target.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
    await this.put(id, centreOf({ left: x, top: y, width, height }));
  }

  async lift(id = 0): Promise<void> {
    await this.down.get(id)?.up();
    this.down.delete(id);
  }
}
