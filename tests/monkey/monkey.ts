import type { Page } from "playwright-core";
import { type Random, randomInt, randomItem, seededRandom } from "../../src/base/random";
import type { Point, Size } from "../../src/canvas/geometry";
import type { Finger } from "../browser/finger";
import type { Player } from "./player";

/** In milliseconds, between two touches. */
const longestPause = 600;

/** In milliseconds. Players who go back this soon after something has opened may mean the page before it. */
const longestReaction = 150;

/** In pixels. */
const shortestWindow = 450;

/** Of each finger. */
const touchesInARow = 30;

interface Place extends Point {
  readonly name: string;
}

/** Touches the game at random with two independent fingers. */
export class Monkey {
  /** The number of touches on each page. */
  readonly touches = new Map<string, number>();
  readonly notes: string[] = [];
  private readonly randoms: readonly Random[];
  private readonly begin = performance.now();
  private latest: Place | undefined;

  constructor(
    private readonly page: Page,
    private readonly size: Size,
    private readonly fingers: readonly Finger[],
    private readonly player: Player,
    seed: number,
  ) {
    this.randoms = fingers.map((_, index) => seededRandom(seed + (index + 1) * 1_000_000));
  }

  async play(): Promise<void> {
    await Promise.all(
      this.fingers.map(async (finger, index) => {
        const random = this.randoms[index] as Random;
        for (let touch = 0; touch < touchesInARow; touch++) {
          await this.act(finger, random, index);
          await this.page.waitForTimeout(randomInt(random, longestPause));
        }
      }),
    );
  }

  private async act(finger: Finger, random: Random, index: number): Promise<void> {
    const chance = random();
    if (chance < 0.03) return this.leave(random);
    if (chance < 0.05) return this.changeWindow(random);
    const { pathname } = new URL(this.page.url());
    this.touches.set(pathname, (this.touches.get(pathname) ?? 0) + 1);
    if (chance < 0.08) {
      this.note("back");
      return this.player.goBack();
    }
    if (chance < 0.12) {
      const delay = randomInt(random, longestReaction);
      this.note(`back, ${delay} ms after the next page or dialog opens`);
      return this.page.evaluate(goBackFromNext, delay);
    }
    // Only one finger makes good moves.
    if (chance < 0.5 && index === 0) {
      this.note("a good move");
      return this.player.move();
    }
    const { name, x, y } = await this.choosePlace(random);
    await finger.move(x, y);
    await finger.down();
    if (chance > 0.8) {
      const to = this.anywhere(random);
      this.note(`finger ${index} drags from ${name} at ${x},${y} to ${to.x},${to.y}`);
      await finger.move(to.x, to.y, { steps: 2 });
    } else {
      this.note(`finger ${index} taps ${name} at ${x},${y}`);
      if (chance > 0.7) await this.page.waitForTimeout(randomInt(random, longestPause));
    }
    await finger.up();
  }

  /** The player switches to another app for a moment. */
  private async leave(random: Random): Promise<void> {
    this.note("another app");
    await this.page.evaluate(setVisibility, "hidden");
    await this.page.waitForTimeout(randomInt(random, longestPause));
    await this.page.evaluate(setVisibility, "visible");
    this.note("back in the game");
  }

  /** The phone is turned sideways, or a browser bar makes the window shorter. */
  private async changeWindow(random: Random): Promise<void> {
    const { width, height } = this.size;
    const short = { width, height: shortestWindow + randomInt(random, height - shortestWindow) };
    const size = random() < 0.5 ? short : { width: height, height: width };
    this.note(`a window of ${size.width}×${size.height}`);
    await this.page.setViewportSize(size);
    await this.page.waitForTimeout(2 * randomInt(random, longestPause));
    await this.page.setViewportSize(this.size);
    this.note("the whole window");
  }

  /**
   * Mostly a button, even one that is just appearing, and sometimes the latest place again. In games it is rarely a
   * button, since most of them leave the game.
   */
  private async choosePlace(random: Random): Promise<Place> {
    if (this.latest && random() < 0.2) return this.latest;
    const isPlaying = /endless|game|v2/.test(this.page.url());
    const buttons = await this.page.evaluate(findButtons);
    const button = random() < (isPlaying ? 0.1 : 0.6) && randomItem(random, buttons);
    this.latest = button || this.anywhere(random);
    return this.latest;
  }

  private anywhere(random: Random): Place {
    return {
      name: "something",
      x: randomInt(random, this.size.width),
      y: randomInt(random, this.size.height),
    };
  }

  private note(what: string): void {
    const seconds = (performance.now() - this.begin) / 1000;
    this.notes.push(`${seconds.toFixed(2)} s, ${new URL(this.page.url()).pathname}: ${what}`);
  }
}

/** Runs in the page. */
function setVisibility(visibilityState: string): void {
  Object.defineProperty(document, "visibilityState", { value: visibilityState, configurable: true });
  document.dispatchEvent(new Event("visibilitychange"));
}

/** Runs in the page. */
function goBackFromNext(delay: number): void {
  const hasOpened = ({ addedNodes }: MutationRecord) =>
    [...addedNodes].some((node) => node instanceof Element && node.matches(".route"));
  const watcher = new MutationObserver((changes) => {
    if (!changes.some(hasOpened)) return;
    watcher.disconnect();
    setTimeout(() => history.back(), delay);
  });
  watcher.observe(document.body, { childList: true, subtree: true });
}

/** Runs in the page. Leaves out the close button of videos, so that many play to their end. */
function findButtons(): Place[] {
  const buttons = document.querySelectorAll(
    ".route:not([data-covered]) :is(button:not(.stand-in-close), input, textarea)",
  );
  return [...buttons].flatMap((button) => {
    const { left, top, width, height } = button.getBoundingClientRect();
    const [x, y] = [Math.round(left + width / 2), Math.round(top + height / 2)];
    const isInSight = width > 0 && x >= 0 && y >= 0 && x < innerWidth && y < innerHeight;
    const name = button.textContent?.trim() || button.ariaLabel || button.className;
    return isInSight ? [{ name: `"${name.slice(0, 30)}"`, x, y }] : [];
  });
}
