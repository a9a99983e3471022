import type { Phone } from "./phone";
import { framesWhile, heldOf, longestTaskOf } from "./tracing";

/** Measured values next to their goals. */
export type Table = Record<string, { readonly measured: string; readonly goal: string }>;

/** In milliseconds: long enough for everything that follows a touch, such as a result, confetti or the next level. */
const aftermath = { game: 5000, tap: 2500 };

/** Measures actions on a phone, and adds the results to a table. */
export class Figures {
  constructor(
    private readonly phone: Phone,
    private readonly slowdown: number,
    private readonly table: Table,
  ) {}

  /** The share of frames in a game that stay short enough, and the longest time for which the page was blocked. */
  async ofGame(name: string, play: () => Promise<unknown>): Promise<void> {
    const frames = await this.framesWhile(play, aftermath.game);
    this.table[`${name}: frames of 1000 that hold`] = { measured: heldOf(frames).toFixed(1), goal: "999" };
    this.table[`${name}: longest stop`] = {
      measured: `${longestTaskOf(frames).toFixed(0)} ms`,
      goal: "16 ms",
    };
  }

  /** The longest time for which the page is blocked when a game has just appeared. */
  async ofStart(name: string, goal: number, play: () => Promise<unknown>): Promise<void> {
    const frames = await framesWhile(this.phone.page, this.slowdown, async () => {
      await this.phone.openHastily();
      await play();
    });
    this.table[`${name}: longest stop`] = {
      measured: `${longestTaskOf(frames).toFixed(0)} ms`,
      goal: `${goal} ms`,
    };
  }

  /** The longest time for which the page is blocked after a tap. */
  async ofTap(name: string, selector: string, goal: number): Promise<void> {
    const place = await this.phone.find(selector);
    const frames = await this.framesWhile(() => this.phone.tap(place), aftermath.tap);
    this.table[`${name}: longest stop`] = {
      measured: `${longestTaskOf(frames).toFixed(0)} ms`,
      goal: `${goal} ms`,
    };
  }

  /** How long a player waits. */
  async ofWait(name: string, goal: number, wait: () => Promise<unknown>): Promise<void> {
    const start = performance.now();
    await wait();
    const seconds = (performance.now() - start) / 1000;
    this.table[name] = { measured: `${seconds.toFixed(1)} s`, goal: `${goal} s` };
  }

  private framesWhile(act: () => Promise<unknown>, rest: number) {
    return framesWhile(this.phone.page, this.slowdown, async () => {
      await act();
      await this.phone.rest(rest);
    });
  }
}
