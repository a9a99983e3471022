import type { Phone } from "./phone";
import { framesWhile, heldOf, longestTaskOf } from "./tracing";

/** What was measured, beside its goal. */
export type Table = Record<string, { readonly measured: string; readonly goal: string }>;

/** In milliseconds: long enough for all that comes after a touch, be it a result, confetti or the next level. */
const aftermath = { game: 5000, tap: 2500 };

/** Measures what somebody does on a phone, and writes it into a table. */
export class Figures {
  constructor(
    private readonly phone: Phone,
    private readonly slowdown: number,
    private readonly table: Table,
  ) {}

  /** How many frames hold in a game, and the longest time in which it answered nothing. */
  async ofGame(name: string, play: () => Promise<unknown>): Promise<void> {
    const frames = await this.framesWhile(play, aftermath.game);
    this.table[`${name}: frames of 1000 that hold`] = { measured: heldOf(frames).toFixed(1), goal: "999" };
    this.table[`${name}: longest stop`] = {
      measured: `${longestTaskOf(frames).toFixed(0)} ms`,
      goal: "16 ms",
    };
  }

  /** The longest time in which nothing is answered by a game that has only just appeared. */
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

  /** The longest time in which nothing is answered after a tap. */
  async ofTap(name: string, selector: string, goal: number): Promise<void> {
    const place = await this.phone.find(selector);
    const frames = await this.framesWhile(() => this.phone.tap(place), aftermath.tap);
    this.table[`${name}: longest stop`] = {
      measured: `${longestTaskOf(frames).toFixed(0)} ms`,
      goal: `${goal} ms`,
    };
  }

  /** How long somebody waits. */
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
