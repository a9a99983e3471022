import { readFileSync } from "node:fs";
import sharp from "sharp";
import { phoneIcon } from "../art/pictures/app-icons.mjs";

type Pictures = Readonly<Record<string, () => Promise<Buffer>>>;

/** The size of Android's splash screen icon, in dp. Only the circle in the middle two thirds is always visible. */
const androidStart = 288;

/** Renders for the densest phones, with four pixels per dp. Android scales it down for others. */
const icon = (name: Parameters<typeof phoneIcon>[0], size: number) => async () =>
  sharp(Buffer.from(phoneIcon(name, size * 4)))
    .png()
    .toBuffer();

/** By file name in the app's resources. */
export const androidPictures: Pictures = {
  "icon_ground.png": icon("ground", 108),
  "icon_emblem.png": icon("emblem", 108),
  "icon_shape.png": icon("shape", 108),
  "notification.png": icon("notification", 24),
  "splash.png": async () => {
    const { svg, size } = firstPaint();
    const margin = ((androidStart - size) / 2) * 4;
    const around = { top: margin, bottom: margin, left: margin, right: margin };
    return sharp(render(svg, size * 4))
      .extend({ ...around, background: "transparent" })
      .png()
      .toBuffer();
  },
};

const densities = [1, 2, 3];

/** By file name in the app's asset catalogue. */
export const iosPictures: Pictures = {
  // The store rejects icons with an alpha channel.
  "AppIcon.appiconset/icon.png": () =>
    sharp(Buffer.from(phoneIcon("whole", 1024)))
      .removeAlpha()
      .png()
      .toBuffer(),
  "AppIcon.appiconset/Contents.json": listOf([
    { filename: "icon.png", idiom: "universal", platform: "ios", size: "1024x1024" },
  ]),
  ...Object.fromEntries(
    densities.map((density) => [
      `Splash.imageset/start-${density}.png`,
      async () => {
        const { svg, size } = firstPaint();
        return sharp(render(svg, size * density))
          .png()
          .toBuffer();
      },
    ]),
  ),
  "Splash.imageset/Contents.json": listOf(
    densities.map((density) => ({
      filename: `start-${density}.png`,
      idiom: "universal",
      scale: `${density}x`,
    })),
  ),
};

/** The page's start picture, which it shows until the code has loaded. The phone's splash screen shows the same. */
export function firstPaint(): { svg: string; size: number } {
  const [svg = "", size] = /<svg width="(\d+)".*?<\/svg>/s.exec(readFileSync("index.html", "utf8")) ?? [];
  return { svg, size: Number(size) };
}

const render = (svg: string, pixels: number) =>
  Buffer.from(
    svg.replace(
      /width="\d+" height="\d+"/,
      `xmlns="http://www.w3.org/2000/svg" width="${pixels}" height="${pixels}"`,
    ),
  );

function listOf(images: readonly Record<string, string>[]) {
  return async () => Buffer.from(JSON.stringify({ images, info: { author: "xcode", version: 1 } }, null, 2));
}
