import { mkdir, writeFile } from "node:fs/promises";
import type { Browser, Page } from "playwright-core";
import { preparePhone } from "../../bench/phone";
import { seededRandom } from "../../src/base/random";
import { findFaults, watchErrors } from "../browser/faults";
import { Finger } from "../browser/finger";
import { BadNetwork } from "./bad-network";
import { Monkey } from "./monkey";
import { isAlike, Player } from "./player";
import { randomStart } from "./starts";
import { Wallet } from "./wallet";

const folder = ".cache/monkey";

/** In milliseconds. */
const timeout = 120_000;

/** Errors that are expected in a bad network. */
const missing = /couldn't be loaded|has stalled/;

/** A phone on which first a monkey plays, and then a player. */
export class Visit {
  private readonly faults: string[] = [];
  private readonly errors: string[] = [];

  private constructor(
    readonly name: string,
    private readonly seed: number,
    private readonly page: Page,
    private readonly player: Player,
    private readonly monkey: Monkey,
    private readonly wallet: Wallet,
    private readonly network: BadNetwork | undefined,
  ) {}

  static async begin(browser: Browser, address: string, seed: number): Promise<Visit> {
    const random = seededRandom(seed);
    const { name, size, path, hasBadNetwork, past } = randomStart(random);
    const context = await browser.newContext({
      viewport: size,
      hasTouch: true,
      isMobile: true,
      locale: "en-US",
      serviceWorkers: "block",
    });
    const stored = await preparePhone(context, { ...past, seed });
    const network = hasBadNetwork ? new BadNetwork(seed) : undefined;
    await network?.handleAll(context);
    const page = await context.newPage();
    const session = await context.newCDPSession(page);
    const finger = new Finger(session);
    const player = new Player(page, size, finger, random);
    const monkey = new Monkey(page, size, [finger, new Finger(session, 1)], player, seed);
    const wallet = new Wallet(stored.get("CapacitorStorage.local_cache"));
    const time = new Date(past.time).toLocaleTimeString("sv");
    const visit = new Visit(
      `${name}, ${past.skin}, ${size.width}×${size.height}, ${time}${network ? ", a bad network" : ""}`,
      seed,
      page,
      player,
      monkey,
      wallet,
      network,
    );
    watchErrors(page, visit.errors);
    page.on("console", (message) => wallet.addMessage(message.text()));
    // Links to other sites open new pages.
    context.on("page", (page) => page.close());
    // Without an earlier page in the history, "back" can't leave the game.
    const loaded = page.waitForEvent("load");
    await page.evaluate((address) => location.replace(address), address + path);
    await loaded;
    return visit;
  }

  get touches(): ReadonlyMap<string, number> {
    return this.monkey.touches;
  }

  get latest(): string[] {
    return this.monkey.notes.slice(-25);
  }

  /** Returns the faults that it has found. */
  async play(): Promise<string[]> {
    const { page, faults, player, wallet } = this;
    try {
      await this.letMonkeyPlay();
      faults.push(...(await findFaults(page)));
      // The phone may end the game at any moment.
      await page.reload();
      await this.letMonkeyPlay();
      faults.push(...(await findFaults(page)));
      await this.compareBoards();
      await player.comeHomeAndPlay();
      faults.push(...(await findFaults(page)));
      faults.push(...wallet.findFaults(await player.stored("local_cache")));
    } catch (error) {
      faults.push(String(error));
    }
    faults.push(...this.errors.filter((error) => !this.network || !missing.test(error)));
    // A crashed page has no screenshot.
    const picture = faults.length > 0 && (await page.screenshot().catch(() => undefined));
    if (picture) await this.save("end", picture);
    await page.context().close();
    return faults;
  }

  /** The network is good until the first page has loaded. */
  private async letMonkeyPlay(): Promise<void> {
    await this.page.locator(".route:not([inert])").waitFor({ timeout });
    this.network?.worsen();
    await this.monkey.play();
    this.network?.mend();
  }

  /** The board has to be the same after a reload. */
  private async compareBoards(): Promise<void> {
    const before = await this.player.lookAtBoard();
    if (!before) return;
    await this.page.reload();
    const after = await this.player.lookAtBoard();
    if (!after || (await isAlike(before, after))) return;
    this.faults.push("The board has changed after a reload");
    await this.save("board", before);
    await this.save("reloaded", after);
  }

  private async save(name: string, picture: Buffer): Promise<void> {
    await mkdir(folder, { recursive: true });
    await writeFile(`${folder}/${this.seed}-${name}.png`, picture);
  }
}
