import type { Rect } from "./geometry";

/** More than three device pixels to a pixel can't be seen, only paid for. */
const sharpest = 3;

/** How many pixels a canvas has for each pixel of the page. */
export const pixelRatio = (): number => Math.min(window.devicePixelRatio, sharpest);

/** The area with its edges moved outwards to whole pixels of the screen: between two of them, a picture would blur. */
export function onPixels({ left, top, width, height }: Rect, scale: number): Rect {
  const start = { left: Math.floor(left * scale) / scale, top: Math.floor(top * scale) / scale };
  return {
    ...start,
    width: Math.ceil((left + width) * scale) / scale - start.left,
    height: Math.ceil((top + height) * scale) / scale - start.top,
  };
}
