/**
 * Films what moves in a game, frame by frame, to judge how it feels: `npm run film` writes .cache/film/SCENE.png with
 * the frames of each scene in rows, or only the scenes that are named behind it. GAME names the folder of another
 * build, to compare with.
 */
import { mkdir } from "node:fs/promises";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import sharp from "sharp";
import { jigsawScreens } from "./screens/jigsaw.mjs";
import { frame, openStudio, size } from "./studio.mjs";

const target = join(dirname(fileURLToPath(import.meta.url)), "..", ".cache", "film");

/**
 * Each scene waits with its touches for its camera, which takes so many pictures, each so many frames apart.
 * @type {Record<string, any>}
 */
const scenes = {
  lift: {
    game: "running",
    area: "hand",
    async play(phone, roll) {
      await phone.touch();
      await roll(4);
      // Until here it might become a tap, which turns the piece.
      await phone.moveBy(0, -10);
      await roll(12);
    },
  },
  refuse: {
    game: "running",
    area: "hand",
    async play(phone, roll) {
      await phone.touch();
      await phone.moveBy(130, -70);
      await phone.wait(300);
      await phone.page.mouse.up();
      await roll(24);
    },
  },
  drop: {
    game: "running",
    async play(phone, roll) {
      await phone.hold({ row: 3, col: 3 });
      await phone.page.mouse.up();
      await roll(24, 3);
    },
  },
  oneLine: { game: "oneLine", play: (phone, roll) => fill(phone, () => roll(32, 3)) },
  fourLines: { game: "fourLines", play: (phone, roll) => fill(phone, () => roll(32, 3)) },
  best: { game: "best", play: (phone, roll) => fill(phone, () => roll(32, 6)) },
  bestEver: { game: "bestEver", play: (phone, roll) => fill(phone, () => roll(32, 6)) },
  over: { game: "lastMove", play: (phone, roll) => fill(phone, () => roll(32, 6)) },
  jigsaw: {
    ...jigsawScreens["jigsaw-reward"],
    async play(phone, roll) {
      await phone.see(".casual-bar", 1500);
      const hand = new phone.hands.JigsawHand(phone.page, phone.size);
      await phone.live(() => hand.solve());
      await roll(40, 6);
    },
  },
};

async function fill(phone, roll) {
  await phone.fill();
  await roll();
}

const areas = {
  whole: { x: 0, y: 0, ...size },
  /** From the middle of the board down. */
  hand: { x: 0, y: 344, width: size.width, height: 500 },
};
const columns = 8;
const shownWidth = 240;

async function writeStrip(name, { width, height }, images) {
  const shown = { width: shownWidth, height: Math.round((height * shownWidth) / width) };
  const tiles = images.map(async ({ image, milliseconds }, index) => ({
    input: await sharp(image)
      .resize(shown)
      .composite([{ input: label(milliseconds), gravity: "northwest" }])
      .toBuffer(),
    left: (index % columns) * (shown.width + 4),
    top: Math.floor(index / columns) * (shown.height + 4),
  }));
  await sharp({
    create: {
      width: columns * (shown.width + 4),
      height: Math.ceil(images.length / columns) * (shown.height + 4),
      channels: 3,
      background: "#808080",
    },
  })
    .composite(await Promise.all(tiles))
    .png()
    .toFile(join(target, `${name}.png`));
}

const label = (milliseconds) =>
  Buffer.from(
    `<svg width="60" height="16"><rect width="60" height="16"/><text x="3" y="12" font-size="12" fill="#fff">${milliseconds} ms</text></svg>`,
  );

const wanted = process.argv.slice(2);
const chosen = Object.entries(scenes).filter(([name]) => wanted.length === 0 || wanted.includes(name));
await mkdir(target, { recursive: true });
const studio = await openStudio();
await Promise.all(
  chosen.map(async ([name, scene]) => {
    const phone = await studio.open("colorful", scene);
    const clip = areas[scene.area ?? "whole"];
    const images = [];
    await scene.play(phone, async (pictures, framesApart = 1) => {
      for (let picture = 1; picture <= pictures; picture++) {
        for (let step = 0; step < framesApart; step++) await phone.step();
        const image = await phone.page.screenshot({ clip });
        images.push({ image, milliseconds: picture * framesApart * frame });
      }
    });
    await phone.page.context().close();
    await writeStrip(name, clip, images);
  }),
);
await studio.close();
