import type { Locator, Page } from "playwright-core";
import sharp from "sharp";
import { type Random, randomInt, randomItem } from "../../src/base/random";
import { centreOf, type Size } from "../../src/canvas/geometry";
import { ActivityHand } from "../browser/activity-hand";
import { Hand, type Pointer } from "../browser/hand";
import { JigsawHand } from "../browser/jigsaw-hand";

/** In milliseconds, long enough for a busy machine. */
const timeout = 120_000;

const gameButtons = ".classic, .home-box, .challenge-card-play, .activity-play";

/** A player who finds the way to a game from any page. */
export class Player {
  private readonly classic: Hand;
  private readonly jigsaw: JigsawHand;
  private readonly event: ActivityHand;
  private readonly front: Locator;

  constructor(
    private readonly page: Page,
    size: Size,
    private readonly finger: Pointer,
    private readonly random: Random,
  ) {
    this.classic = new Hand(page, size, finger);
    this.jigsaw = new JigsawHand(page, size, finger);
    this.event = new ActivityHand(page, size, finger);
    this.front = page.locator(".route:not([inert])");
  }

  stored(name: string): Promise<string | undefined> {
    return this.page.evaluate((name) => localStorage.getItem(`CapacitorStorage.${name}`) ?? undefined, name);
  }

  /** Makes a good move in the current game, or opens a game from other pages. */
  async move(): Promise<void> {
    const { pathname } = new URL(this.page.url());
    if (!(await this.front.locator(".game-canvas").isVisible())) {
      const buttons = await this.front.locator(gameButtons).all();
      await (buttons.length > 0 ? this.press(randomItem(this.random, buttons)) : this.pressAny());
    } else if (pathname === "/endless") {
      const game = await this.classic.look();
      if (game) await this.classic.move(game);
    } else if (pathname === "/casual-game" && (await this.stored("current_casual_game_v1"))) {
      await this.jigsaw.placeNext(await this.jigsaw.look());
    } else if (pathname === "/activity-game") {
      const move = await this.event.findMove();
      await move?.();
    } else {
      // This game isn't saved, so its pieces are unknown.
      const slot = centreOf(this.classic.slots[randomInt(this.random, 3) as 0 | 1 | 2]);
      const cell = { row: randomInt(this.random, 10), col: randomInt(this.random, 10) };
      await this.classic.dragToBoard(slot, { rows: 1, cols: 1 }, cell);
    }
  }

  async comeHomeAndPlay(): Promise<void> {
    const classic = this.front.locator(".classic");
    const tab = this.front.locator(".main-tab:nth-child(2)");
    const goHome = async () => ((await tab.isVisible()) ? this.press(tab) : this.goBack());
    await this.tryUntil("come home", () => classic.isVisible(), goHome);
    const step = async () => JSON.parse((await this.stored("current_game_v1")) ?? "{}").step ?? 0;
    let before = await step();
    await this.tryUntil(
      "play",
      async () => (await step()) > before,
      async () => {
        before = await step();
        if (new URL(this.page.url()).pathname === "/endless") await this.move();
        else if (await classic.isVisible()) await this.press(classic);
        // Something that opened meanwhile may have led to another page.
        else await goHome();
      },
    );
  }

  /** A screenshot of a saved game's board, once nothing moves on it any more. */
  async lookAtBoard(): Promise<Buffer | undefined> {
    const canvas = this.front.locator(".game-canvas[aria-busy=false]");
    let before: Buffer | undefined;
    // At first, a level's goal covers the board.
    await this.page.waitForTimeout(3500);
    for (let looks = 0; looks < 8; looks++) {
      await this.page.waitForTimeout(500);
      const isSaved = /endless|casual-game|activity-game/.test(this.page.url());
      if (!isSaved || !(await canvas.isVisible())) continue;
      const { left: x, top: y, width, height } = this.classic.layout.boardRect;
      const picture = await this.page.screenshot({ clip: { x, y, width, height } });
      if (before && (await isAlike(before, picture))) return picture;
      before = picture;
    }
    return undefined;
  }

  /** The browser's back button. */
  async goBack(): Promise<void> {
    await this.page.evaluate(() => history.back());
  }

  /** Repeats an action until the goal is reached, with a random button after every two tries. */
  private async tryUntil(
    goal: string,
    isReached: () => Promise<boolean>,
    act: () => Promise<unknown>,
  ): Promise<void> {
    const end = performance.now() + timeout;
    for (let tries = 1; performance.now() < end; tries++) {
      await this.page.waitForTimeout(700);
      if (await isReached()) return;
      if (tries % 3) await act();
      else await this.pressAny();
    }
    throw new Error(`The player can't ${goal}`);
  }

  private async pressAny(): Promise<void> {
    await this.press(randomItem(this.random, await this.front.locator("button").all()));
  }

  /** Does nothing if the button disappears. */
  private async press(button: Locator | undefined): Promise<void> {
    const box = await button?.boundingBox({ timeout: 2000 }).catch(() => null);
    if (!box) return;
    await this.finger.move(box.x + box.width / 2, box.y + box.height / 2);
    await this.finger.down();
    await this.finger.up();
  }
}

/** Whether two screenshots of a board show the same blocks, apart from reflections. */
export async function isAlike(one: Buffer, other: Buffer): Promise<boolean> {
  const [a, b] = await Promise.all(
    [one, other].map((picture) =>
      sharp(picture).removeAlpha().resize(20, 20, { fit: "fill" }).raw().toBuffer(),
    ),
  );
  return a?.every((value, index) => Math.abs(value - (b?.[index] ?? 0)) < 32) === true;
}
