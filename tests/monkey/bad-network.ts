import type { BrowserContext, Route } from "playwright-core";
import { pause, systemClock } from "../../src/base/clock";
import { type Random, seededRandom } from "../../src/base/random";

/** In milliseconds. */
const longestDelay = 6000;

/**
 * While the network is bad, some files arrive late, and some only after `mend`. Requesting the same file again doesn't
 * help.
 */
export class BadNetwork {
  private mended: Promise<void> = Promise.resolve();
  mend: () => void = () => {};

  constructor(private readonly seed: number) {}

  async handleAll(context: BrowserContext): Promise<void> {
    await context.route("**", async (route) => {
      await Promise.race([this.mended, this.waitFor(route)]);
      // The page that requested it may have closed.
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
    return pause(systemClock, luck < 0.4 ? longestDelay * random() : 0);
  }

  private randomFor(path: string): Random {
    const mix = (sum: number, letter: string) => (31 * sum + letter.charCodeAt(0)) % 1_000_003;
    return seededRandom([...path].reduce(mix, this.seed));
  }
}
