import type { BrowserContext, Route } from "playwright-core";
import { pause, systemClock } from "../../src/base/clock";
import { type Random, seededRandom } from "../../src/base/random";

/** In milliseconds. */
const longestWay = 6000;

/**
 * While it is bad, some files come late, and some only once it is mended. Whoever asks again for one of them has no more
 * luck.
 */
export class BadNetwork {
  private mended: Promise<void> = Promise.resolve();
  mend: () => void = () => {};

  constructor(private readonly seed: number) {}

  async carryAll(context: BrowserContext): Promise<void> {
    await context.route("**", async (route) => {
      await Promise.race([this.mended, this.waitFor(route)]);
      // The page that has asked for it may be gone.
      await route.fallback().catch(() => {});
    });
  }

  worsen(): void {
    this.mended = new Promise((resolve) => {
      this.mend = resolve;
    });
  }

  private waitFor(route: Route): Promise<void> {
    const random = this.randomFor(new URL(route.request().url()).pathname);
    const luck = random();
    if (luck < 0.1) return new Promise(() => {});
    return pause(systemClock, luck < 0.4 ? longestWay * random() : 0);
  }

  private randomFor(path: string): Random {
    const mix = (sum: number, letter: string) => (31 * sum + letter.charCodeAt(0)) % 1_000_003;
    return seededRandom([...path].reduce(mix, this.seed));
  }
}
