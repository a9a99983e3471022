import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { chromium } from "playwright-core";
import { build, createServer } from "vite";
import { serve } from "../scripts/serve.mjs";
import { serveLeaderboards } from "./leaderboards.mjs";
import { now, storedFor } from "./stored.mjs";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
export const size = { width: 390, height: 844 };
/** In milliseconds. */
export const frame = 16;

const policySite = "https://policy.example";
export const testersCode = "testers";
/** Everything that a deployment can have is there to be seen. */
export const deployment = {
  VITE_POLICY_SITE: policySite,
  VITE_TRANSLATOR_FORM: "https://translate.example",
  VITE_SUPPORT_ADDRESS: "support@mail.example",
  VITE_DEBUG_CODE: testersCode,
};

const centreOf = ({ left, top, width, height }) => ({ x: left + width / 2, y: top + height / 2 });

/** In milliseconds: no screen takes longer to come, however busy the machine is. */
const patience = 60_000;

/** A phone whose time stands still but for `wait`. */
class StillPhone {
  constructor(page, devtools, { layout, lessonSlots, hands }, size) {
    this.page = page;
    this.devtools = devtools;
    this.layout = layout;
    this.lessonSlots = lessonSlots;
    this.hands = hands;
    this.size = size;
  }

  /** Lets time pass, in the game and in what the styles animate. */
  async wait(milliseconds) {
    const stride = 100;
    for (let left = milliseconds; left > 0; left -= stride) await this.pass(Math.min(left, stride));
    // What loads takes real time.
    await this.page.waitForTimeout(50);
  }

  /** One frame on. */
  step() {
    return this.pass(frame);
  }

  async pass(milliseconds) {
    await this.page.clock.runFor(milliseconds);
    await this.page.evaluate((milliseconds) => {
      for (const animation of document.getAnimations()) {
        if (animation.playState === "finished") continue;
        const time = (animation.currentTime ?? 0) + milliseconds;
        // One that runs is drawn apart from the page, as it was.
        animation.pause();
        animation.currentTime = time;
        if (time >= animation.effect.getComputedTiming().endTime) animation.finish();
      }
    }, milliseconds);
  }

  /** Lets time pass while a hand of the browser tests plays. */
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

  /** Lets time pass until this is in sight, and has come to rest. */
  async see(selector, rest = 600) {
    // What still waits for its pictures lies in the page unseen.
    const hasArrived = this.page.locator(":not([data-phase=arriving] *)");
    const element = this.page.locator(selector).and(hasArrived).last();
    const latest = performance.now() + patience;
    while (!(await element.isVisible())) {
      if (performance.now() > latest) throw new Error(`${selector} doesn't come`);
      await this.wait(100);
    }
    await this.wait(rest);
    return element;
  }

  async press(selector, rest = 600) {
    await (await this.see(selector)).tap({ timeout: patience });
    await this.wait(rest);
  }

  /** Lets time pass until the game lies on its canvas. */
  async waitUntilReady() {
    const isDrawn = () => {
      const isPainted = (canvas) =>
        canvas.getContext("2d").getImageData(canvas.width / 2, canvas.height / 4, 1, 1).data[3] > 0;
      return [...document.querySelectorAll("canvas")].some(isPainted);
    };
    while (!(await this.page.evaluate(isDrawn))) await this.wait(100);
    await this.wait(1500);
  }

  /** The finger goes down in the middle of the first slot. */
  async touch() {
    this.finger = centreOf(this.layout.slots[0]);
    await this.page.mouse.move(this.finger.x, this.finger.y);
    await this.page.mouse.down();
  }

  /** Upwards first: a drag shows itself while the finger is still in the slot. */
  async moveBy(x, y) {
    const { mouse } = this.page;
    await mouse.move(this.finger.x, this.finger.y - 10);
    this.finger = { x: this.finger.x + x, y: this.finger.y + y };
    await mouse.move(this.finger.x, this.finger.y);
  }

  /** Holds the first piece, which is one cell wide, so that it ends over this row. Else over the last rows' gap. */
  async hold({ row = 9, col = 0 } = {}) {
    const { boardRect, cellWidth, slots } = this.layout;
    const { x, y } = centreOf(slots[0]);
    await this.touch();
    // The piece floats above the finger.
    const left = boardRect.left + (col + 0.5) * (cellWidth + 1);
    await this.moveBy(left - x, boardRect.top + (row + 1) * (cellWidth + 1) + 2 * cellWidth - y);
    await this.wait(350);
  }

  /** The first piece lands in the last rows' gap. */
  async fill() {
    await this.hold();
    await this.page.mouse.up();
  }

  /** A piece of so many rows and columns goes from its slot to a cell of the board. */
  async dragToBoard(slot, piece, cell) {
    const hand = new this.hands.Hand(this.page, this.size);
    await this.live(() => hand.dragToBoard(centreOf(slot), piece, cell));
    await this.wait(300);
  }

  /** Taps what the canvas shows. */
  async tap(area) {
    const { x, y } = centreOf(area);
    await this.page.touchscreen.tap(x, y);
    await this.wait(600);
  }

  /** The next frame, as it is. */
  async film() {
    await this.step();
    const settings = { format: "jpeg", quality: 90, optimizeForSpeed: true };
    const { data } = await this.devtools.send("Page.captureScreenshot", settings);
    return Buffer.from(data, "base64");
  }

  /** What is in sight, once its pictures are there. */
  async photograph() {
    await this.page.waitForFunction(() => [...document.images].every(({ complete }) => complete));
    // A busy browser may not have drawn yet what has just come to rest: the first picture makes it.
    await this.page.screenshot({ clip: { x: 0, y: 0, width: 1, height: 1 } });
    await this.page.waitForTimeout(100);
    return this.page.screenshot();
  }
}

/** The game's own measures from its sources, and the hands that its browser tests play with. */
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
/** What no phone has kept for the time without a network: packs of pictures, and all that servers answer. */
const fromAfar = /\/api\/|\.zip/;

/** Puts the game on as many phones as wanted. Builds it, if no folder is named that has it already. */
export async function openStudio(viewport = size, folder = process.env.GAME) {
  const game = await readGame(viewport);
  const server = await serve(folder || (await buildGame()), 0);
  const address = `http://localhost:${server.address().port}`;
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM || "/usr/bin/chromium" });

  return {
    /** `language` is one of the game's locales, as in "de_DE". */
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
      if (isOffline) await context.route(fromAfar, (route) => route.abort());
      else await serveLeaderboards(context);
      // Its pictures never end to come.
      if (isSlow) await context.route(pack, () => {});
      const page = await context.newPage();
      page.on("pageerror", (error) => console.error(skin, path, error));
      await page.clock.install({ time: now });
      await page.goto(address + path, { timeout: patience });
      await page.waitForFunction(hasArrived, undefined, { timeout: patience });
      // Styles must not run ahead of the game. Where they stood still, the browser would go on drawing what was.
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

/** Jumps as little as a busy machine allows: what is on the screen may count down. */
async function stopClock(page, jump = 100) {
  const now = await page.evaluate(() => Date.now());
  await page.clock.pauseAt(now + jump).catch(() => stopClock(page, 2 * jump));
}

/**
 * Runs in the browser: the first page is there with the event's pictures, and nothing fades any more. What the game
 * waits for must not seem to take forever, and what moves when styles are stopped never ends.
 */
function hasArrived() {
  // The start picture, too, moves as long as it isn't seen.
  const isMoving = ({ playState, effect }) =>
    playState === "running" &&
    effect.getComputedTiming().endTime < Number.POSITIVE_INFINITY &&
    effect.target.closest("#app");
  const isWaiting = document.querySelector("#app[inert], .activity-load:not([data-failed])") !== null;
  return !isWaiting && !document.querySelector("#app").getAnimations({ subtree: true }).some(isMoving);
}

/** Runs in the browser, before the game. */
function preparePhone({ texts, isOffline, chance }) {
  // Pages within the page have no storage.
  if (window !== top) return;
  for (const [key, text] of texts) localStorage.setItem(key, text);
  if (isOffline) Object.defineProperty(navigator, "onLine", { value: false });
  // Chance falls the same way each time, or always as a screen needs it.
  let seed = 1;
  Math.random = () => {
    if (chance !== undefined) return chance;
    seed = (seed * 48271) % 2147483647;
    return seed / 2147483647;
  };
}
