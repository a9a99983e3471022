/**
 * Takes screenshots of every page and dialog of the built game: `npm run screens` writes .cache/screens/GROUP-….png with
 * the screens of each part of the game. art/README.md lists the options.
 */
import { mkdir, rm } from "node:fs/promises";
import { availableParallelism } from "node:os";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { parseArgs } from "node:util";
import sharp from "sharp";
import { skins as knownSkins } from "./pictures/skins.mjs";
import { groups, portrait } from "./screens/groups.mjs";
import { writeSheets } from "./screens/sheets.mjs";
import { openStudio, size } from "./studio.mjs";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
const target = join(root, ".cache", "screens");

const { values: options, positionals: wanted } = parseArgs({
  allowPositionals: true,
  options: {
    skin: { type: "string", default: "colorful" },
    lang: { type: "string", default: "en_US" },
    size: { type: "string", default: `${size.width}x${size.height}` },
    offline: { type: "boolean", default: false },
  },
});
const [width, height] = options.size.split("x").map(Number);
if (!(width > 0 && height > 0)) throw new Error("A size is written as in --size=360x640");

const skins = chosenSkins();

const isForReadme = wanted.includes("readme");
const screens = isForReadme ? [] : chosenScreens();

const studio = await openStudio({ width, height });
try {
  if (isForReadme) await renewPortrait();
  else await photographAll();
} finally {
  await studio.close();
}

async function renewPortrait() {
  const { image } = await photograph({ screen: portrait, skin: "colorful", language: "en_US" });
  await mkdir(join(root, "docs"), { recursive: true });
  await sharp(image)
    .webp({ quality: 82, effort: 6 })
    .toFile(join(root, "docs", "game.webp"));
}

async function photographAll() {
  const languages = options.lang.split(",");
  const shots = screens.flatMap((shot) =>
    skins.flatMap((skin) => languages.map((language) => ({ ...shot, skin, language }))),
  );
  const waiting = [...shots];
  // Each phone needs two cores, one for the page and one for drawing.
  const photographers = Array.from({ length: Math.ceil(availableParallelism() / 2) }, async () => {
    for (let shot = waiting.shift(); shot; shot = waiting.shift())
      Object.assign(shot, await photograph(shot));
  });
  await Promise.all(photographers);
  await rm(target, { recursive: true, force: true });
  await mkdir(target, { recursive: true });
  await writeSheets(target, shots, skins.length * languages.length);
}

function chosenSkins() {
  const all = Object.keys(knownSkins);
  const chosen = options.skin === "all" ? all : options.skin.split(",");
  const unknown = chosen.filter((skin) => !all.includes(skin));
  if (unknown.length > 0)
    throw new Error(`There is no skin ${unknown.join(", ")}. There are ${all.join(", ")}`);
  return chosen;
}

/** All screens, or those that are named, alone or as a group. */
function chosenScreens() {
  const all = Object.entries(groups).flatMap(([group, screens]) =>
    Object.entries(screens).map(([name, screen]) => ({ group, name, screen })),
  );
  const unknown = wanted.filter((word) => !all.some(({ group, name }) => word === group || word === name));
  if (unknown.length > 0) {
    const known = Object.entries(groups).map(
      ([group, screens]) => `${group}: ${Object.keys(screens).join(" ")}`,
    );
    throw new Error(`There is no ${unknown.join(", ")}. There are\n${known.join("\n")}`);
  }
  return wanted.length === 0
    ? all
    : all.filter(({ group, name }) => wanted.includes(group) || wanted.includes(name));
}

/** If a screen can't be reached, the screenshot shows how far the phone came. */
async function photograph(/** @type {any} */ { name, screen: { play, ...state }, skin, language }) {
  const phone = await studio.open(skin, {
    language,
    ...state,
    isOffline: state.isOffline || options.offline,
  });
  let failure;
  try {
    await play?.(phone);
  } catch (error) {
    failure = error;
    process.exitCode = 1;
    console.error(`${name} (${skin}, ${language}): ${error.message}`);
  }
  const image = await phone.photograph();
  await phone.page.context().close();
  return { image, hasFailed: failure !== undefined };
}
