import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { chromium } from "playwright-core";
import { build, createServer } from "vite";
import { serve } from "../scripts/serve.mjs";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
export const size = { width: 390, height: 844 };
/** In milliseconds. */
export const frame = 16;

/** Each digit is a block style, counted from 1. */
const BOARD = [
  "1.........",
  "11...22...",
  "1....2....",
  "..........",
  "333.......",
  "3..55..44.",
  "...55...44",
  ".663455211",
  ".555661144",
  ".113333455",
];
const TRAY = ["4|4|4", "11|1.", ".6.|666"];
/** Three in a row are free nowhere. */
const STUCK = Array.from({ length: 10 }, (_, row) =>
  Array.from({ length: 10 }, (_, col) => ((row + col) % 3 ? ((row * 7 + col * 3) % 6) + 1 : ".")).join(""),
);

/** All colours, and a line that the next piece fills. */
const LIVELY_BOARD = [
  "..........",
  ".....3....",
  "....33....",
  "....3..11.",
  "........1.",
  "22....4.1.",
  ".2...444..",
  ".2.66.3322",
  ".446655332",
  ".44.1155.2",
];

const withRows = (board, rows) => [...board.slice(0, -rows.length), ...rows];

const games = {
  running: { board: BOARD, tray: TRAY, score: 520, coins: 1280 },
  /** The first piece fills one line, or four. */
  oneLine: {
    board: withRows(BOARD, ["..3455...1", ".5566.1144", ".113333455"]),
    tray: TRAY,
    score: 520,
    coins: 1280,
  },
  fourLines: {
    board: withRows(BOARD, [".441136655", ".663455211", ".555661144", ".113333455"]),
    tray: ["4|4|4|4", "11|1.", ".6.|666"],
    score: 830,
    coins: 1280,
  },
  /** The next wipe completes the round. */
  roundEnd: { board: BOARD, tray: TRAY, score: 790, coins: 1280 },
  /** The next wipe beats the week's best. */
  best: { board: BOARD, tray: TRAY, score: 1190, coins: 1280 },
  /** The next wipe beats them all. */
  bestEver: { board: BOARD, tray: TRAY, score: 12470, coins: 1280 },
  /** The first piece fits, and then nothing does. */
  lastMove: { board: STUCK, tray: ["4", "444", "444"], held: "33", score: 2480, coins: 0 },
  lost: { board: STUCK, tray: TRAY, held: "33", score: 4650, coins: 0 },
  lively: {
    board: LIVELY_BOARD,
    tray: ["5|5|5", "666", "22|2."],
    held: "33|33",
    score: 2480,
    coins: 350,
  },
  /** As a new player finds it. */
  first: { coins: 0 },
};

const cell = (style) => (style === "." ? "0" : `1:0:${style - 1}`);
const piece = (shape) => `1-${shape.replace(/[.\d](?=[.\d])/g, "$&,").replace(/[.\d]/g, cell)}`;

/** What the phone has stored before the game starts. */
function stored(skin, { board, tray, held, score = 0, coins }) {
  const best = (value) => ({ startTime: new Date().toLocaleDateString("sv"), score: coins ? value : 0 });
  const cells = board?.join("").split("").map(cell);
  const texts = {
    not_first_play: board && "true",
    pref_accepted_privacy: board && "true",
    // Today's reward would cover home.
    signin_continues_days: board && "1",
    signin_last_time: board && String(Date.now()),
    current_theme: skin,
    local_cache: { config_coin_balance: coins, config_property_rotate: coins ? 3 : 0 },
    local_firestore_user_v1: {
      user_name: "Ada",
      level_info: { cups: 340 },
      history: { week: best(1200), month: best(3650), highest: best(12480) },
    },
    current_game_v1: board && {
      id: "1",
      difficulty: 1,
      baseBoardData: cells.map(() => "0"),
      currentBoardData: cells,
      currentCandidateList: [...tray.map(piece), held ? piece(held) : "0-0"],
      score,
      step: 40,
    },
  };
  return Object.entries(texts)
    .filter(([, value]) => value)
    .map(([key, value]) => [
      `CapacitorStorage.${key}`,
      typeof value === "string" ? value : JSON.stringify(value),
    ]);
}

const centreOf = ({ left, top, width, height }) => ({ x: left + width / 2, y: top + height / 2 });

/** A phone whose time stands still but for `wait`. */
class StillPhone {
  constructor(page, layout) {
    this.page = page;
    this.layout = layout;
  }

  async wait(milliseconds) {
    await this.page.clock.runFor(milliseconds);
    // What loads, and what the styles animate, takes real time.
    await this.page.waitForTimeout(50);
  }

  /** One frame on, in the game and in what the styles animate. */
  async step() {
    await this.page.clock.runFor(frame);
    await this.page.evaluate((milliseconds) => {
      for (const animation of document.getAnimations()) {
        animation.pause();
        animation.currentTime += milliseconds;
      }
    }, frame);
  }

  /** Lets time pass until the game lies on its canvas. */
  async sitDown() {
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

  async tap(area) {
    const { x, y } = centreOf(area);
    await this.page.touchscreen.tap(x, y);
    await this.wait(600);
    await this.page.waitForTimeout(400);
  }
}

/** The game's own measures and skins, from its sources. */
async function readGame() {
  const vite = await createServer({
    root,
    server: { middlewareMode: true },
    appType: "custom",
    logLevel: "error",
  });
  const { GameThemes } = await vite.ssrLoadModule("/src/skins/game-themes.ts");
  const { measureLayout } = await vite.ssrLoadModule("/src/puzzle/canvas/game-layout.ts");
  const { traySlots } = await vite.ssrLoadModule("/src/puzzle/canvas/tray/tray-slots.ts");
  const { measureBar } = await vite.ssrLoadModule("/src/puzzle/canvas/bar/bar-measure.ts");
  await vite.close();
  const layout = measureLayout(size, { insets: { top: 0, bottom: 0 }, hasPropRow: true });
  return {
    skins: [...GameThemes.themes.keys()],
    layout: { ...layout, ...traySlots(layout), ...measureBar(layout.barRect) },
  };
}

/** Builds the game and puts it on as many phones as wanted. GAME names the folder of one that is built already. */
export async function openStudio() {
  const { skins, layout } = await readGame();
  const folder = process.env.GAME ?? join(root, ".cache", "game");
  if (!process.env.GAME) {
    // Without policies, nobody would be asked to agree to them.
    process.env.VITE_POLICY_SITE ??= "https://policy.example";
    await build({ root, logLevel: "error", build: { outDir: folder, emptyOutDir: true } });
  }
  const server = await serve(folder, 0);
  const address = `http://localhost:${server.address().port}`;
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium" });

  return {
    skins,
    async open(skin, { game, path = "/endless" }) {
      const context = await browser.newContext({
        viewport: size,
        deviceScaleFactor: 2,
        hasTouch: true,
        isMobile: true,
        locale: "en-US",
      });
      await context.addInitScript(
        (texts) => {
          for (const [key, text] of texts) localStorage.setItem(key, text);
        },
        stored(skin, games[game]),
      );
      const page = await context.newPage();
      page.on("pageerror", (error) => console.error(skin, error));
      await page.clock.install();
      await page.goto(address + path, { waitUntil: "networkidle" });
      // A busy machine may need a while to hear of it.
      await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 10_000);
      const phone = new StillPhone(page, layout);
      if (path === "/endless") await phone.sitDown();
      return phone;
    },
    async close() {
      await browser.close();
      server.close();
    },
  };
}
