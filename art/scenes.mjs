/**
 * Puts a game page together from the finished pictures and each skin's own colours, to judge them side by side:
 * `npm run scenes` writes .cache/scenes/NAME.png for every skin, or for those named behind it.
 */
import { mkdir } from "node:fs/promises";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import sharp from "sharp";
import { createServer } from "vite";
import { icons, menuIcon } from "./icons.mjs";
import { BOARD } from "./kit/board.mjs";
import { box, Drawing, group, path } from "./kit/drawing.mjs";
import { toPathData } from "./kit/glyph.mjs";
import { spell } from "./kit/lettering.mjs";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
const WIDTH = 390;
const HEIGHT = 844;

async function readThemes() {
  const server = await createServer({
    root,
    server: { middlewareMode: true },
    appType: "custom",
    logLevel: "error",
  });
  const { GameThemes } = await server.ssrLoadModule("/src/skins/game-themes.ts");
  await server.close();
  return [...GameThemes.themes.values()];
}

const cached = new Map();
async function load(file) {
  if (!cached.has(file)) {
    const png = await sharp(join(root, "public", file), { density: 216 })
      .png()
      .toBuffer();
    cached.set(file, `data:image/png;base64,${png.toString("base64")}`);
  }
}

const image = (file, x, y, width, height, opacity = 1) =>
  `<image href="${cached.get(file)}" x="${x}" y="${y}" width="${width}" height="${height}" preserveAspectRatio="none" opacity="${opacity}"/>`;

const paint = (argb) => ({
  fill: `#${(argb & 0xffffff).toString(16).padStart(6, "0")}`,
  opacity: (argb >>> 24) / 255,
});

function text(value, x, y, size, argb) {
  const { letters, right } = spell(value, size);
  return group(letters.map((letter) => path(letter.d, { transform: `translate(${letter.x} 0)` })).join(""), {
    ...paint(argb),
    transform: `translate(${x - right / 2} ${y + size * 0.35})`,
  });
}

/** An icon of the icon font or the menu's, around a point. */
const glyph = (icon, x, y, size, argb) =>
  path(toPathData(icon), {
    ...paint(argb),
    transform: `translate(${x - size / 2} ${y - size / 2}) scale(${size / 24})`,
  });

const BOARD_ROWS = [
  "1.........",
  "11...22...",
  "1....2c...",
  ".......h..",
  "333.......",
  "3..55..44.",
  "...55...44",
  "66.......5",
  "6666222c55",
  "11.333.455",
];
const PIECES = [
  [0, ["11", "1."]],
  [3, ["1111"]],
  [5, [".1.", "111"]],
];

function scene(theme) {
  const d = new Drawing(WIDTH, HEIGHT);
  const art = (item) => item?.pngPath ?? item;
  const blocks = theme.blockStyleTypes.map(art);
  const block = (style) => blocks[style % blocks.length];
  const parts = [];
  const ground = (item, x, y, width, height, radius) =>
    item.pngPath
      ? image(item.pngPath, x, y, width, height)
      : box(x, y, width, height, radius, paint(item.color));

  parts.push(ground(theme.gameBgColor, 0, 0, WIDTH, HEIGHT, 0));
  const left = (WIDTH - BOARD) / 2;

  // The game bar.
  const bar = { x: left, y: 40, width: BOARD, height: 91 };
  const inset = (by, radius, looks) =>
    box(bar.x + by, bar.y + by, bar.width - 2 * by, bar.height - 2 * by, radius, looks);
  parts.push(inset(0, 8, paint(theme.gameBarBgColors[0])));
  const rim = paint(theme.gameBarBorderColors[0]);
  parts.push(inset(0, 8, { fill: "none", stroke: rim.fill, "stroke-width": 2, opacity: rim.opacity }));
  parts.push(inset(4, 7, paint(theme.gameBarBgColors[1])), inset(5.5, 6, paint(theme.gameBarBgColors[2])));
  const inner = { left: left + 5.5, top: 45.5, right: left + BOARD - 5.5, bottom: 125.5 };
  const side = (80 - 10) / 2;
  const menu = [inner.right - 3 - side - 2, inner.bottom - 4 - side, side + 2, side];
  const task = [menu[0] - side - 6, menu[1], side + 2, side];
  const coin = [task[0], inner.top + 3, menu[0] + menu[2] - task[0], side - 2];
  for (const area of [menu, task, coin]) parts.push(box(...area, 3, paint(theme.gameBarBtnBgColor)));
  parts.push(image("assets/images/game_over/coin.webp", coin[0] + 7, coin[1] + 7, 19, 19));
  parts.push(image("assets/images/purchase/ic_purchase_coin_add.png", coin[0] + 19.5, coin[1] + 19.5, 9, 9));
  parts.push(text("1280", coin[0] + 48, coin[1] + 16.5, 14, theme.gameBarCoinColor));
  parts.push(
    glyph(menuIcon, menu[0] + menu[2] / 2, menu[1] + side / 2, 0.7 * menu[2], theme.gameBarScoreColor),
  );
  parts.push(image("assets/images/game/task.webp", task[0] + 6.5, task[1] + 6, 24, 25));
  const panel = { x: inner.left + 3, y: inner.top + 3, width: 379.7 - 13 - 16 - coin[2], height: 54 };
  parts.push(box(panel.x, panel.y, panel.width, panel.height, 5, paint(theme.gameBarScoreBgColor)));
  parts.push(image(art(theme.backBtn), panel.x + 9, panel.y + 12, 30, 30));
  parts.push(text("THIS WEEK", panel.x + 106, panel.y + 13, 12, theme.gameBarRecordColor));
  parts.push(text("12480", panel.x + 106, panel.y + 35, 24, theme.gameBarRecordColor));
  parts.push(text("SCORE", panel.x + 204, panel.y + 13, 12, theme.gameBarScoreColor));
  parts.push(text("x3", panel.x + 240, panel.y + 13, 15, theme.gameBarScoreMarkTextColor));
  parts.push(text("3650", panel.x + 204, panel.y + 35, 24, theme.gameBarScoreColor));
  parts.push(text("ROUND 3", panel.x + 36, panel.y + 67, 11.5, theme.gameBarRoundColor));
  const track = [panel.x + 73, panel.y + 62, panel.width - 86, 9];
  parts.push(box(...track, 4.5, paint(theme.progressBarBgColor)));
  parts.push(box(track[0], track[1], track[2] * 0.6, 9, 4.5, { fill: "#14db42" }));
  for (const at of [1, 2, 3, 4])
    parts.push(
      image("assets/images/game/progress_divider.png", track[0] + (track[2] / 7) * at, track[1], 3.6, 9),
    );
  parts.push(image("assets/images/task/reward_box.webp", track[0] + track[2] - 14, track[1] - 10, 28, 28));

  // The board.
  const top = 156.74 - 7.87;
  parts.push(ground(theme.boardBgColor, left, top, BOARD, BOARD, 7.87));
  if (!theme.boardBgColor.pngPath) {
    const line = paint(theme.blockBorderColor);
    for (let i = 1; i < 10; i++) {
      parts.push(box(14.5, 156.74 + i * 36, 361, 1, 0, line), box(14.5 + i * 36, 156.74, 1, 361, 0, line));
    }
    const edge = paint(theme.boldBlockBorderColor);
    parts.push(box(14.5, 156.74, 361, 361, 1, { fill: "none", stroke: edge.fill, opacity: edge.opacity }));
  }
  const cell = (row, column) => [14.5 + column * 36, 156.74 + row * 36, 37, 37];
  const dragged = block(4);
  const hovered = [
    [2, 2],
    [3, 2],
    [3, 3],
  ];
  if (theme.blockFocusBg) {
    for (const [row, column] of hovered) {
      const [x, y] = cell(row, column);
      parts.push(image(theme.blockFocusBg, x - 36, y - 36, 109, 109, 0.5));
    }
  }
  BOARD_ROWS.forEach((cells, row) => {
    [...cells].forEach((kind, column) => {
      const place = cell(row, column);
      if (kind === "c") {
        parts.push(image(art(theme.blockCoinStyleType), ...place));
        if (row > 5) parts.push(text("3", place[0] + 18.5, place[1] + 18.5, 15, 0xfffffde0));
      } else if (kind === "h") parts.push(image(art(theme.blockMatchedStyleType), ...place));
      else if (kind !== ".") parts.push(image(block(Number(kind) - 1), ...place));
    });
  });
  for (const [row, column] of hovered) parts.push(image(dragged, ...cell(row, column), 0.3));

  // Prop row and tray.
  const prop = (icon, state, x, label) => {
    const color = theme.propertyTextColors[state];
    parts.push(image(theme.propertyBgList[state], x, 563.5, 92.8, 40));
    if (state === 1) {
      parts.push(glyph(icon, x + 36, 583.5, 22, color), text(label, x + 58, 583.5, 17.5, color));
    } else {
      parts.push(glyph(icon, x + 27, 583.5, 22, color), text(label, x + 67, 583.5, 16, color));
      parts.push(image("assets/images/game_over/coin.webp", x + 41, 576.5, 14, 14));
    }
  };
  prop(icons.rotate[1], 1, left, "5");
  prop(icons.refresh[1], 0, left + BOARD - 92.8, "60");
  const trayTop = 646.84;
  if (theme.candidateListBg) parts.push(image(theme.candidateListBg, left, trayTop, 273.74, 91));
  else if (theme.scoreBgColor.pngPath)
    parts.push(image(theme.scoreBgColor.pngPath, left, trayTop, 273.74, 91));
  PIECES.forEach(([style, shape], slot) => {
    const step = 36 * 0.44;
    const x = [56.6, 143.5, 230.4][slot] - (shape[0].length * step) / 2;
    const y = trayTop + 45.5 - (shape.length * step) / 2;
    shape.forEach((cells, row) => {
      [...cells].forEach((kind, column) => {
        if (kind !== ".") parts.push(image(block(style), x + column * step, y + row * step, 16.4, 16.4));
      });
    });
  });
  parts.push(image("assets/images/game/on_rotate.webp", 41.2, trayTop + 30, 30.8, 30.8, 0.5));
  parts.push(image(theme.safeCandidateBg, 292.37, trayTop, 91, 91));
  parts.push(image(theme.safeCandidateCoinBg, 292.37, trayTop + 69.6, 91, 21.4));
  parts.push(text("10", 331, trayTop + 80, 12.2, theme.safeCoinFontColor));
  parts.push(image("assets/images/game_over/coin.webp", 342, trayTop + 74, 12, 12));
  parts.push(image("assets/images/ranking/lock.png", 328.8, trayTop + 31, 18.2, 18.2));

  // A pop-up.
  parts.push(image("assets/images/score/great.webp", 195 - 112.5, 268, 225, 61.5));
  [..."+360"].forEach((sign, index) => {
    parts.push(image(`assets/images/score/${sign}.webp`, 123 + index * 36, 331, 36, 46.15));
  });
  return d.toSvg(parts.join(""), 2);
}

const themes = await readThemes();
const wanted = process.argv.slice(2);
const target = join(root, ".cache", "scenes");
await mkdir(target, { recursive: true });
const files = (theme) =>
  JSON.stringify(theme)
    .match(/assets\/images\/[^"]+/g)
    .filter((file) => !file.includes("/theme/"));
for (const theme of themes) {
  if (wanted.length && !wanted.includes(theme.name)) continue;
  const shared = [
    "game_over/coin.webp",
    "purchase/ic_purchase_coin_add.png",
    "game/task.webp",
    "game/progress_divider.png",
  ]
    .concat(["task/reward_box.webp", "game/on_rotate.webp", "ranking/lock.png", "score/great.webp"])
    .concat([..."+360"].map((sign) => `score/${sign}.webp`))
    .map((name) => `assets/images/${name}`);
  await Promise.all([...files(theme), ...shared].map((file) => load(file).catch(() => {})));
  await sharp(Buffer.from(scene(theme)))
    .png()
    .toFile(join(target, `${theme.name}.png`));
}
