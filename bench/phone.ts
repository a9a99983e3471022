import type { Browser, BrowserContext, CDPSession, Page } from "playwright-core";
import { serveLeaderboards } from "../art/leaderboards.mjs";
import { now, storedFor } from "../art/saved-states.mjs";
import { seededRandom } from "../src/base/random";
import { centreOf, type Point } from "../src/canvas/geometry";
import { ActivityHand } from "../tests/browser/activity-hand";
import { Finger } from "../tests/browser/finger";
import { gameInUse, Hand } from "../tests/browser/hand";
import { JigsawHand } from "../tests/browser/jigsaw-hand";

export const viewport = { width: 390, height: 844 };

/** The state of a phone: what it has stored, and its random numbers. */
interface Past {
  /** The time when the scene starts. */
  readonly time?: number;
  readonly skin?: string;
  readonly seed?: number;
  /** A fixed value for `Math.random`, instead of a seed. */
  readonly chance?: number;
  readonly game?: string;
  readonly texts?: object;
  readonly cache?: object;
}

/** The state of a phone, and the page that it opens. */
export interface Screen extends Past {
  readonly path?: string;
  /** Blocks the picture packs; the game's own files still load. */
  readonly isOffline?: boolean;
}

const pack = /\.zip/;

/** A phone with a player, who pauses before each touch. */
export class Phone {
  private readonly finger: Finger;
  readonly hand: Hand;
  readonly jigsaw: JigsawHand;
  readonly event: ActivityHand;

  private constructor(
    readonly page: Page,
    private readonly session: CDPSession,
    private readonly address: string,
  ) {
    this.finger = new Finger(session);
    this.hand = new Hand(page, viewport, this.finger);
    this.jigsaw = new JigsawHand(page, viewport, this.finger);
    this.event = new ActivityHand(page, viewport, this.finger);
  }

  static async pickUp(browser: Browser, address: string, screen: Screen): Promise<Phone> {
    const { path = "/endless", isOffline, ...past } = screen;
    const context = await browser.newContext({
      viewport,
      deviceScaleFactor: 3,
      hasTouch: true,
      isMobile: true,
      locale: "en-US",
      serviceWorkers: "block",
    });
    await preparePhone(context, past);
    if (isOffline) await context.route(pack, (route) => route.abort());
    const page = await context.newPage();
    return new Phone(page, await context.newCDPSession(page), address + path);
  }

  /** Opens the game, and waits until nothing changes any more. */
  async open(): Promise<void> {
    await this.page.goto(this.address, { waitUntil: "networkidle" });
    await this.rest(5000);
  }

  /** Opens the game, and returns as soon as a player can touch it. */
  async openHastily(): Promise<void> {
    // Cleaning up the previous page blocks the next one a second later. Another site runs in its own process.
    await this.page.goto(
      new URL("/icons/apple-touch-icon.png", this.address.replace("localhost", "127.0.0.1")).href,
    );
    await this.page.goto(this.address, { waitUntil: "commit" });
    await this.page.evaluate(async (game) => {
      while (!document.querySelector(game)) await new Promise(requestAnimationFrame);
    }, gameInUse);
    await this.rest(200);
  }

  rest(milliseconds: number): Promise<void> {
    return this.page.waitForTimeout(milliseconds);
  }

  /** The centre of a visible element, once it has stopped moving. */
  async find(selector: string): Promise<Point> {
    // Pages that are still waiting for their pictures are hidden in the document.
    const isInUse = this.page.locator(":not([inert] *)");
    const element = this.page.locator(selector).and(isInUse).last();
    await element.tap({ trial: true });
    const { x = 0, y = 0, width = 0, height = 0 } = (await element.boundingBox()) ?? {};
    return centreOf({ left: x, top: y, width, height });
  }

  /** Drags something back and forth between two places until the time is over. */
  async carry(from: Point, to: Point, milliseconds: number): Promise<void> {
    const end = performance.now() + milliseconds;
    await this.finger.move(from.x, from.y);
    await this.finger.down();
    while (performance.now() < end) {
      for (const { x, y } of [to, from]) await this.finger.move(x, y, { steps: 2 });
    }
    await this.finger.up();
  }

  async tap({ x, y }: Point): Promise<void> {
    await this.finger.move(x, y);
    await this.finger.down();
    await this.rest(60);
    await this.finger.up();
  }

  /** Unblocks the picture packs, and limits the network to this many kilobytes a second. */
  async connect(kilobytes: number): Promise<void> {
    await this.page.context().unroute(pack);
    const throughput = 1000 * kilobytes;
    await this.session.send("Network.emulateNetworkConditions", {
      offline: false,
      latency: 0,
      downloadThroughput: throughput,
      uploadThroughput: throughput,
    });
  }

  async press(selector: string): Promise<void> {
    await this.tap(await this.find(selector));
    await this.rest(1500);
  }
}

/** Sets the phone's clock, random numbers and stored texts. Returns these texts by their keys in the browser's storage. */
export async function preparePhone(
  context: BrowserContext,
  { time = now, skin = "colorful", seed = 1, chance, ...stored }: Past,
): Promise<Map<string, string>> {
  await context.addInitScript(
    `Math.random = ${chance === undefined ? `(${seededRandom})(${seed})` : `() => ${chance}`}`,
  );
  const texts = storedFor(skin, stored);
  await context.addInitScript(storeFirst, { texts, ahead: time - Date.now() });
  await serveLeaderboards(context, 100);
  return new Map(texts as [string, string][]);
}

/** Runs in the browser, before the game. */
function storeFirst({ texts, ahead }: { texts: string[][]; ahead: number }): void {
  // Frames inside the page have no storage.
  if (window !== top) return;
  const RealDate = Date;
  const moment = () => RealDate.now() + ahead;
  window.Date = new Proxy(RealDate, {
    construct: (_, parts) => Reflect.construct(RealDate, parts.length > 0 ? parts : [moment()]),
    get: (_, name) => (name === "now" ? moment : Reflect.get(RealDate, name)),
  });
  if (localStorage.length > 0) return;
  for (const [key = "", text = ""] of texts) localStorage.setItem(key, text);
}
