import type { Rect } from "./geometry";

/** More than three device pixels per pixel make no visible difference, and cost time. */
const sharpest = 3;

/** How many pixels a canvas has for each pixel of the page. */
export const pixelRatio = (): number => Math.min(window.devicePixelRatio, sharpest);

/** Moves the area's edges outwards to whole pixels of the screen: in between, a picture would be blurred. */
export function onPixels({ left, top, width, height }: Rect, scale: number): Rect {
  const start = { left: Math.floor(left * scale) / scale, top: Math.floor(top * scale) / scale };
  return {
    ...start,
    width: Math.ceil((left + width) * scale) / scale - start.left,
    height: Math.ceil((top + height) * scale) / scale - start.top,
  };
}
