/**
 * Plays the built game in every skin and photographs it, to judge the pictures at their places: `npm run screens`
 * writes .cache/screens/SCREEN.png with all skins beside each other, or only with those that are named behind it.
 * `npm run screens readme` takes the picture of the README.
 */
import { mkdir } from "node:fs/promises";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { chromium } from "playwright-core";
import sharp from "sharp";
import { build, createServer } from "vite";
import { serve } from "../scripts/serve.mjs";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
const target = join(root, ".cache", "screens");
const size = { width: 390, height: 844 };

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

const cell = (style) => (style === "." ? "0" : `1:0:${style - 1}`);
const piece = (shape) => `1-${shape.replace(/[.\d](?=[.\d])/g, "$&,").replace(/[.\d]/g, cell)}`;

const games = {
  running: { board: BOARD, tray: TRAY, score: 520, coins: 1280 },
  /** The next wipe beats the week's best. */
  best: { board: BOARD, tray: TRAY, score: 1190, coins: 1280 },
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

/** What the phone has stored before the game starts. */
function stored(skin, { board, tray, held, score = 0, coins }) {
  const best = (value) => ({ startTime: new Date().toLocaleDateString("sv"), score: coins ? value : 0 });
  const cells = board?.join("").split("").map(cell);
  const texts = {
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

/** A phone whose time stands still but for `wait`. */
class Phone {
  screens = new Map();

  constructor(page, layout) {
    this.page = page;
    this.layout = layout;
  }

  async wait(milliseconds) {
    await this.page.clock.runFor(milliseconds);
    // What loads, and what the styles animate, takes real time.
    await this.page.waitForTimeout(50);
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

  async shoot(screen) {
    this.screens.set(screen, await this.page.screenshot());
  }

  /** Holds the first piece over the gap in the last rows. */
  async hold() {
    const { boardRect, cellWidth, slots } = this.layout;
    const { x, y } = centreOf(slots[0]);
    const { mouse } = this.page;
    await mouse.move(x, y);
    await mouse.down();
    await mouse.move(x, y - 12);
    await this.wait(50);
    // The piece floats above the finger.
    await mouse.move(boardRect.left + cellWidth / 2, boardRect.top + boardRect.height + 2 * cellWidth);
    await this.wait(300);
  }

  async tap(area) {
    const { x, y } = centreOf(area);
    await this.page.touchscreen.tap(x, y);
    await this.wait(600);
    await this.page.waitForTimeout(400);
  }
}

const centreOf = ({ left, top, width, height }) => ({ x: left + width / 2, y: top + height / 2 });

/** What is photographed, in the order in which it is played. */
const plays = [
  {
    game: "running",
    async play(phone) {
      await phone.shoot("game");
      await phone.hold();
      await phone.shoot("preview");
      await phone.page.mouse.up();
      await phone.wait(260);
      await phone.shoot("wipe");
      await phone.wait(260);
      await phone.shoot("praise");
      await phone.wait(2000);
      await phone.tap(phone.layout.menu);
      await phone.shoot("menu");
    },
  },
  {
    game: "best",
    async play(phone) {
      await phone.hold();
      await phone.page.mouse.up();
      await phone.wait(900);
      await phone.page.waitForTimeout(300);
      await phone.shoot("best");
    },
  },
  {
    game: "lost",
    async play(phone) {
      await phone.wait(4000);
      await phone.page.waitForTimeout(500);
      await phone.shoot("over");
    },
  },
  { game: "first", play: (phone) => phone.shoot("first") },
  { game: "running", path: "/", play: (phone) => phone.shoot("home") },
  { game: "running", path: "/theme", play: (phone) => phone.shoot("skins") },
];

/** A good moment, for those who don't know the game yet. */
const portrait = {
  game: "lively",
  async play(phone) {
    await phone.hold();
    await phone.shoot("readme");
  },
};

async function open(browser, address, skin, { game, path = "/endless" }) {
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
  return page;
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
  const layout = measureLayout(size, { insets: { top: 0, bottom: 0 }, bannerHeight: 53, hasPropRow: true });
  return {
    skins: [...GameThemes.themes.keys()],
    layout: { ...layout, ...traySlots(layout), ...measureBar(layout.barRect) },
  };
}

async function writeSheet(screen, images) {
  const strip = images.map((input, index) => ({ input, left: index * 2 * (size.width + 8), top: 0 }));
  const width = images.length * 2 * (size.width + 8);
  await sharp({ create: { width, height: 2 * size.height, channels: 3, background: "#808080" } })
    .composite(strip)
    .png()
    .toFile(join(target, `${screen}.png`));
}

const { skins, layout } = await readGame();
const wanted = process.argv.slice(2);
const isForReadme = wanted.includes("readme");
const chosen = isForReadme
  ? ["colorful"]
  : skins.filter((skin) => wanted.length === 0 || wanted.includes(skin));
const folder = join(root, ".cache", "game");
await build({ root, logLevel: "error", build: { outDir: folder, emptyOutDir: true } });
const server = await serve(folder, 0);
const address = `http://localhost:${server.address().port}`;
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium" });

const sheets = new Map();
for (const skin of chosen) {
  await Promise.all(
    (isForReadme ? [portrait] : plays).map(async (play) => {
      const page = await open(browser, address, skin, play);
      const phone = new Phone(page, layout);
      if (!play.path) await phone.sitDown();
      await play.play(phone);
      await page.context().close();
      for (const [screen, image] of phone.screens) sheets.set(screen, [...(sheets.get(screen) ?? []), image]);
    }),
  );
}
await browser.close();
server.close();

if (isForReadme) {
  await mkdir(join(root, "docs"), { recursive: true });
  await sharp(sheets.get("readme")[0])
    .webp({ quality: 82, effort: 6 })
    .toFile(join(root, "docs", "game.webp"));
} else {
  await mkdir(target, { recursive: true });
  for (const [screen, images] of sheets) await writeSheet(screen, images);
}
