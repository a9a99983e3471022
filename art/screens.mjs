/**
 * Plays the built game in every skin and photographs it, to judge the pictures at their places: `npm run screens`
 * writes .cache/screens/SCREEN.png with all skins beside each other, or only with those that are named behind it.
 * `npm run screens readme` takes the picture of the README.
 */
import { mkdir } from "node:fs/promises";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import sharp from "sharp";
import { openStudio, size } from "./studio.mjs";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
const target = join(root, ".cache", "screens");

/** What is photographed, in the order in which it is played. */
const plays = [
  {
    game: "running",
    async play(phone, shoot) {
      await shoot("game");
      await phone.hold();
      await shoot("preview");
      await phone.page.mouse.up();
      await phone.wait(260);
      await shoot("wipe");
      await phone.wait(260);
      await shoot("praise");
      await phone.wait(2000);
      await phone.tap(phone.layout.menu);
      await shoot("menu");
    },
  },
  {
    game: "roundEnd",
    async play(phone, shoot) {
      await phone.hold();
      await phone.page.mouse.up();
      await phone.wait(2000);
      await phone.page.locator(".round-reward").waitFor();
      await phone.wait(3000);
      await phone.page.waitForTimeout(2500);
      await shoot("round");
    },
  },
  {
    game: "best",
    async play(phone, shoot) {
      await phone.hold();
      await phone.page.mouse.up();
      await phone.wait(900);
      await phone.page.waitForTimeout(300);
      await shoot("best");
    },
  },
  {
    game: "lost",
    async play(phone, shoot) {
      await phone.wait(1500);
      await phone.page.locator(".revive").waitFor();
      await phone.wait(600);
      await shoot("revive");
      await phone.wait(6000);
      await phone.page.waitForTimeout(500);
      await shoot("over");
    },
  },
  { game: "first", play: (_, shoot) => shoot("first") },
  {
    game: "first",
    path: "/",
    async play(phone, shoot) {
      await phone.wait(2000);
      await shoot("guide");
      await phone.page.getByText("Skip").tap();
      await phone.wait(600);
      await phone.page.locator(".game-mode").last().waitFor();
      await phone.wait(300);
      await shoot("modes");
      await phone.page.getByRole("button", { name: "Play" }).last().tap();
      await phone.page.locator(".game-canvas").waitFor();
      await phone.wait(600);
      await phone.page.goBack();
      await phone.wait(1500);
      await phone.page.locator(".privacy").waitFor();
      await phone.wait(600);
      await shoot("consent");
    },
  },
  {
    game: "running",
    path: "/purchase",
    async play(phone, shoot) {
      await phone.wait(600);
      await shoot("shop");
      await phone.page.getByText("Claim").tap();
      await phone.wait(600);
      await phone.page.waitForTimeout(300);
      await shoot("gifts");
    },
  },
  ...[
    ["/", "home"],
    ["/theme", "skins"],
    ["/settings", "settings"],
  ].map(([path, name]) => ({
    game: "running",
    path,
    async play(phone, shoot) {
      await phone.wait(600);
      await shoot(name);
    },
  })),
];

/** A good moment, for those who don't know the game yet. */
const portrait = {
  game: "lively",
  async play(phone, shoot) {
    await phone.hold();
    await shoot("readme");
  },
};

async function writeSheet(screen, images) {
  const strip = images.map((input, index) => ({ input, left: index * 2 * (size.width + 8), top: 0 }));
  const width = images.length * 2 * (size.width + 8);
  await sharp({ create: { width, height: 2 * size.height, channels: 3, background: "#808080" } })
    .composite(strip)
    .png()
    .toFile(join(target, `${screen}.png`));
}

const studio = await openStudio();
const wanted = process.argv.slice(2);
const isForReadme = wanted.includes("readme");
const chosen = isForReadme
  ? ["colorful"]
  : studio.skins.filter((skin) => wanted.length === 0 || wanted.includes(skin));

const sheets = new Map();
for (const skin of chosen) {
  await Promise.all(
    (isForReadme ? [portrait] : plays).map(async (play) => {
      const phone = await studio.open(skin, play);
      const images = new Map();
      await play.play(phone, async (screen) => images.set(screen, await phone.page.screenshot()));
      await phone.page.context().close();
      for (const [screen, image] of images) sheets.set(screen, [...(sheets.get(screen) ?? []), image]);
    }),
  );
}
await studio.close();

if (isForReadme) {
  await mkdir(join(root, "docs"), { recursive: true });
  await sharp(sheets.get("readme")[0])
    .webp({ quality: 82, effort: 6 })
    .toFile(join(root, "docs", "game.webp"));
} else {
  await mkdir(target, { recursive: true });
  for (const [screen, images] of sheets) await writeSheet(screen, images);
}
