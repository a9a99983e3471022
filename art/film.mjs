/**
 * Records animations of the game frame by frame: `npm run film` writes .cache/film/SCENE-SKIN.png with the frames in
 * rows, and reports and marks flicker and flashes of the background. art/README.md lists the options.
 */
import { mkdir } from "node:fs/promises";
import { availableParallelism } from "node:os";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { parseArgs } from "node:util";
import sharp from "sharp";
import { findFlashes } from "./film/find-flashes.mjs";
import { findFlickers } from "./film/find-flickers.mjs";
import { scenes } from "./film/scenes.mjs";
import { writeStrip } from "./film/strip.mjs";
import { frame, openStudio, size } from "./studio.mjs";

const target = join(dirname(fileURLToPath(import.meta.url)), "..", ".cache", "film");

/** In CSS pixels. */
const tile = 6;
/**
 * One tile becomes one pixel of the small pictures that are searched for faults. Rounding means
 * that the last tiles may not end exactly at the edge of the screen.
 */
const tiles = { width: Math.round(size.width / tile), height: Math.round(size.height / tile) };

const { values: options, positionals: wanted } = parseArgs({
  allowPositionals: true,
  options: { skin: { type: "string", default: "normal,colorful" } },
});
const skins = options.skin.split(",");
/**
 * Wrong names stop the run here, before the studio opens and any recording starts.
 */
const unknown = wanted.filter((name) => !scenes[name]);
if (unknown.length > 0)
  throw new Error(`There is no ${unknown.join(", ")}. There are ${Object.keys(scenes).join(" ")}`);
const names = wanted.length > 0 ? wanted : Object.keys(scenes);
/**
 * Each scene is combined with each skin: two scenes and two skins give four takes, each with its
 * own strip.
 */
const waiting = names.flatMap((name) => skins.map((skin) => ({ name, skin })));

await mkdir(target, { recursive: true });
const studio = await openStudio();
// Each phone needs two cores, one for the page and one for drawing.
const cameras = Array.from({ length: Math.ceil(availableParallelism() / 2) }, async () => {
  // All cameras take from the same list. No other code can run between the test and the shift, so
  // no take is filmed twice, and a camera that finishes early simply fetches the next one.
  for (let take = waiting.shift(); take; take = waiting.shift()) {
    try {
      await film(take);
    } catch (error) {
      // A failed take is reported and the camera goes on with the next. The exit code still tells
      // the caller that something went wrong.
      process.exitCode = 1;
      console.error(`${take.name}-${take.skin}: ${error.message}`);
    }
  }
});
await Promise.all(cameras);
await studio.close();

async function film({ name, skin }) {
  // A higher density would take longer, and look the same in a strip.
  const phone = await studio.open(skin, { ...scenes[name], density: 1 });
  /** @type {{ image: Buffer, isShown: boolean }[]} */
  const frames = [];
  // This callback is the scene's roll. It films every frame but marks only each framesApart-th for
  // display: roll(24, 3) films 72 frames and shows the 3rd, 6th and so on. The hidden ones are
  // still searched for faults.
  await scenes[name].play(phone, async (pictures, framesApart = 1) => {
    for (let step = 1; step <= pictures * framesApart; step++) {
      frames.push({ image: await phone.film(), isShown: step % framesApart === 0 });
    }
  });
  // The pictures are already in memory, so the page can go before the slower search and drawing
  // begin.
  await phone.page.context().close();
  await judge(`${name}-${skin}`, frames);
}

async function judge(title, frames) {
  const small = await Promise.all(frames.map(({ image }) => shrink(image)));
  // The finders count in tiles, while the report and the marks need CSS pixels.
  const flickers = findFlickers(small).map(({ first, last, box }) => ({ first, last, place: placeOf(box) }));
  for (const { first, last, place } of flickers) {
    const { left, top, width, height } = place;
    console.log(
      `${title}: ${width}×${height} at ${left},${top} flicker in frame ${first + 1} to ${last + 1}`,
    );
  }
  const flashes = findFlashes(small);
  for (const { frame, from, to } of flashes) {
    console.log(`${title}: the background flashes in frame ${frame + 1}, from ${from} to ${to} of 255`);
  }
  // A frame with a fault gets into the strip even if the scene didn't ask to show it. Labels count
  // from 1 like the reports, so a message can be matched to its picture.
  const shown = frames.flatMap(({ image, isShown }, index) => {
    const marks = [
      ...flickers.filter(({ first, last }) => first <= index && index <= last).map(({ place }) => place),
      ...flashes.filter(({ frame }) => frame === index).map(() => ({ left: 0, top: 0, ...size })),
    ];
    const number = index + 1;
    return isShown || marks.length > 0 ? [{ image, marks, label: `${number}: ${number * frame} ms` }] : [];
  });
  await writeStrip(join(target, `${title}.png`), size, shown);
}

async function shrink(image) {
  // The finders expect exactly three bytes per tile, so transparency is dropped. Filling ignores
  // the proportions, which keeps all frames of a film at the same number of tiles.
  const data = await sharp(image)
    .resize({ ...tiles, fit: "fill" })
    .removeAlpha()
    .raw()
    .toBuffer();
  return { ...tiles, data };
}

function placeOf({ left, top, right, bottom }) {
  // Right and bottom lie just outside the box, so the differences need no extra 1: from 8 to 14 is
  // 6 tiles, or 36 pixels, starting at 48.
  return { left: left * tile, top: top * tile, width: (right - left) * tile, height: (bottom - top) * tile };
}
