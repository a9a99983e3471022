import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { chromium } from "playwright-core";
import { build, createServer } from "vite";
import { serve } from "../scripts/serve.mjs";
import { serveLeaderboards } from "./leaderboards.mjs";
import { now, storedFor } from "./saved-states.mjs";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
export const size = { width: 390, height: 844 };
/** In milliseconds. */
export const frame = 16;

const policySite = "https://policy.example";
export const testersCode = "testers";
/** All settings that make something visible in the game. */
export const deployment = {
  VITE_POLICY_SITE: policySite,
  VITE_TRANSLATOR_FORM: "https://translate.example",
  VITE_SUPPORT_ADDRESS: "support@mail.example",
  VITE_DEBUG_CODE: testersCode,
};

const centreOf = ({ left, top, width, height }) => ({ x: left + width / 2, y: top + height / 2 });

/** In milliseconds: long enough for every screen to appear, even on a busy machine. */
const timeout = 60_000;

/** A phone whose time only passes in `wait`. */
class StillPhone {
  constructor(page, devtools, { layout, lessonSlots, hands }, size) {
    this.page = page;
    this.devtools = devtools;
    this.layout = layout;
    this.lessonSlots = lessonSlots;
    this.hands = hands;
    this.size = size;
  }

  /** Lets time pass, in the game and in CSS animations. */
  async wait(milliseconds) {
    const stride = 100;
    for (let left = milliseconds; left > 0; left -= stride) await this.pass(Math.min(left, stride));
    // Loading takes real time.
    await this.page.waitForTimeout(50);
  }

  /** Lets one frame pass. */
  step() {
    return this.pass(frame);
  }

  async pass(milliseconds) {
    await this.page.clock.runFor(milliseconds);
    await this.page.evaluate((milliseconds) => {
      for (const animation of document.getAnimations()) {
        if (animation.playState === "finished") continue;
        const time = (animation.currentTime ?? 0) + milliseconds;
        // The browser would draw a running animation at its old time.
        animation.pause();
        animation.currentTime = time;
        if (time >= animation.effect.getComputedTiming().endTime) animation.finish();
      }
    }, milliseconds);
  }

  /** Lets time pass while one of the browser tests' hands plays. */
  async live(play) {
    let isPlaying = true;
    const end = () => {
      isPlaying = false;
    };
    const playing = play();
    playing.then(end, end);
    while (isPlaying) await this.pass(frame);
    return playing;
  }

  /** Lets time pass until the element is visible and has stopped moving. */
  async see(selector, rest = 600) {
    // Pages that are still waiting for their pictures are hidden in the document.
    const isLoaded = this.page.locator(":not([data-phase=loading] *)");
    const element = this.page.locator(selector).and(isLoaded).last();
    const latest = performance.now() + timeout;
    while (!(await element.isVisible())) {
      if (performance.now() > latest) throw new Error(`${selector} doesn't appear`);
      await this.wait(100);
    }
    await this.wait(rest);
    return element;
  }

  async press(selector, rest = 600) {
    await (await this.see(selector)).tap({ timeout });
    await this.wait(rest);
  }

  /** Lets time pass until the game is drawn. */
  async waitUntilReady() {
    const isDrawn = () => {
      const isPainted = (canvas) =>
        canvas.getContext("2d").getImageData(canvas.width / 2, canvas.height / 4, 1, 1).data[3] > 0;
      return [...document.querySelectorAll("canvas")].some(isPainted);
    };
    while (!(await this.page.evaluate(isDrawn))) await this.wait(100);
    await this.wait(1500);
  }

  /** Puts a finger on the first piece in the tray. */
  async touch() {
    this.finger = centreOf(this.layout.slots[0]);
    await this.page.mouse.move(this.finger.x, this.finger.y);
    await this.page.mouse.down();
  }

  /** Moves the finger, first upwards within the slot, which starts a drag. */
  async moveBy(x, y) {
    const { mouse } = this.page;
    await mouse.move(this.finger.x, this.finger.y - 10);
    this.finger = { x: this.finger.x + x, y: this.finger.y + y };
    await mouse.move(this.finger.x, this.finger.y);
  }

  /** Drags the first piece, which is one cell wide, until it ends over this row. The default is the gap in the last rows. */
  async hold({ row = 9, col = 0 } = {}) {
    const { boardRect, cellWidth, slots } = this.layout;
    const { x, y } = centreOf(slots[0]);
    await this.touch();
    // The piece floats above the finger.
    const left = boardRect.left + (col + 0.5) * (cellWidth + 1);
    await this.moveBy(left - x, boardRect.top + (row + 1) * (cellWidth + 1) + 2 * cellWidth - y);
    await this.wait(350);
  }

  /** Drops the first piece into the gap in the last rows. */
  async fill() {
    await this.hold();
    await this.page.mouse.up();
  }

  /** Drags a piece with this many rows and columns from its slot to a cell of the board. */
  async dragToBoard(slot, piece, cell) {
    const hand = new this.hands.Hand(this.page, this.size);
    await this.live(() => hand.dragToBoard(centreOf(slot), piece, cell));
    await this.wait(300);
  }

  /** Taps an area of the canvas. */
  async tap(area) {
    const { x, y } = centreOf(area);
    await this.page.touchscreen.tap(x, y);
    await this.wait(600);
  }

  /** Returns a picture of the next frame. */
  async film() {
    await this.step();
    const settings = { format: "jpeg", quality: 90, optimizeForSpeed: true };
    const { data } = await this.devtools.send("Page.captureScreenshot", settings);
    return Buffer.from(data, "base64");
  }

  /** Takes a screenshot once all pictures have loaded. */
  async photograph() {
    await this.page.waitForFunction(() => [...document.images].every(({ complete }) => complete));
    // A busy browser may not have drawn the latest state yet. The first screenshot forces it to.
    await this.page.screenshot({ clip: { x: 0, y: 0, width: 1, height: 1 } });
    await this.page.waitForTimeout(100);
    return this.page.screenshot();
  }
}

/** Loads the game's layout from its source, and the hands that play in its browser tests. */
async function readGame(size) {
  const vite = await createServer({
    root,
    server: { middlewareMode: true },
    appType: "custom",
    logLevel: "error",
  });
  const { measureLayout } = await vite.ssrLoadModule("/src/puzzle/canvas/game-layout.ts");
  const { traySlots } = await vite.ssrLoadModule("/src/puzzle/canvas/tray/tray-slots.ts");
  const { measureBar } = await vite.ssrLoadModule("/src/puzzle/canvas/bar/bar-measure.ts");
  const { JigsawHand } = await vite.ssrLoadModule("/tests/browser/jigsaw-hand.ts");
  const { ActivityHand } = await vite.ssrLoadModule("/tests/browser/activity-hand.ts");
  const { Hand } = await vite.ssrLoadModule("/tests/browser/hand.ts");
  const { CasualGameEngine } = await vite.ssrLoadModule("/src/jigsaw/engine/casual-game-engine.ts");
  const { guideLevel } = await vite.ssrLoadModule("/src/jigsaw/rules/casual-levels.ts");
  await vite.close();
  const layout = measureLayout(size, { insets: { top: 0, bottom: 0 }, hasPropRow: true });
  const lesson = new CasualGameEngine({}, () => 0);
  lesson.start(guideLevel());
  return {
    layout: { ...layout, ...traySlots(layout), ...measureBar(layout.barRect) },
    lessonSlots: traySlots(layout, false).slots,
    hands: { Hand, JigsawHand, ActivityHand, lesson },
  };
}

async function buildGame() {
  const outDir = join(root, ".cache", "game");
  Object.assign(process.env, deployment);
  await build({ root, logLevel: "error", build: { outDir, emptyOutDir: true } });
  return outDir;
}

const pack = /\.zip/;
/** Files that an offline phone doesn't have: picture packs, and answers from servers. */
const remote = /\/api\/|\.zip/;

/** Opens the game on any number of phones. Builds it first, unless `folder` has an existing build. */
export async function openStudio(viewport = size, folder = process.env.GAME) {
  const game = await readGame(viewport);
  const server = await serve(folder || (await buildGame()), 0);
  const address = `http://localhost:${server.address().port}`;
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM || "/usr/bin/chromium" });

  return {
    /** `language` is one of the game's locales, such as "de_DE". */
    async open(skin, screen) {
      const {
        path = "/endless",
        language = "en_US",
        isOffline,
        isSlow,
        chance,
        density = 2,
        ...stored
      } = screen;
      const context = await browser.newContext({
        viewport,
        deviceScaleFactor: density,
        hasTouch: true,
        isMobile: true,
        locale: language.replace("_", "-"),
        serviceWorkers: "block",
      });
      await context.addInitScript(preparePhone, { texts: storedFor(skin, stored), isOffline, chance });
      await context.route(`${policySite}/**`, (route) =>
        route.fulfill({ contentType: "text/html", body: "<h1>Privacy</h1><p>What the makers have written." }),
      );
      if (isOffline) await context.route(remote, (route) => route.abort());
      else await serveLeaderboards(context);
      // The picture packs never finish loading.
      if (isSlow) await context.route(pack, () => {});
      const page = await context.newPage();
      page.on("pageerror", (error) => console.error(skin, path, error));
      await page.clock.install({ time: now });
      await page.goto(address + path, { timeout });
      await page.waitForFunction(hasSettled, undefined, { timeout });
      // Slow, so that CSS animations don't run ahead of the game. If they stopped, the browser wouldn't redraw them.
      const devtools = await context.newCDPSession(page);
      await devtools.send("Animation.enable");
      await devtools.send("Animation.setPlaybackRate", { playbackRate: 0.001 });
      await stopClock(page);
      const phone = new StillPhone(page, devtools, game, viewport);
      if (path === "/endless") await phone.waitUntilReady();
      return phone;
    },
    async close() {
      await browser.close();
      server.close();
    },
  };
}

/** Stops with the smallest jump that works on a busy machine, since something may be counting down. */
async function stopClock(page, jump = 100) {
  const now = await page.evaluate(() => Date.now());
  await page.clock.pauseAt(now + jump).catch(() => stopClock(page, 2 * jump));
}

/**
 * Runs in the browser. Returns whether the first page has opened with the event's pictures, and nothing fades any more.
 * Time must not stop earlier: the game would never stop waiting, and animations would never end.
 */
function hasSettled() {
  // Ignore the start picture, whose animation runs even while it is hidden.
  const isMoving = ({ playState, effect }) =>
    playState === "running" &&
    effect.getComputedTiming().endTime < Number.POSITIVE_INFINITY &&
    effect.target.closest("#app");
  const isWaiting = document.querySelector("#app[inert], .activity-load:not([data-failed])") !== null;
  return !isWaiting && !document.querySelector("#app").getAnimations({ subtree: true }).some(isMoving);
}

/** Runs in the browser, before the game. */
function preparePhone({ texts, isOffline, chance }) {
  // Frames inside the page have no storage.
  if (window !== top) return;
  for (const [key, text] of texts) localStorage.setItem(key, text);
  if (isOffline) Object.defineProperty(navigator, "onLine", { value: false });
  // The same random numbers each time, or the one that a screen needs.
  let seed = 1;
  Math.random = () => {
    if (chance !== undefined) return chance;
    seed = (seed * 48271) % 2147483647;
    return seed / 2147483647;
  };
}
