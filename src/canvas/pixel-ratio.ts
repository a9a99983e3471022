/** More than three device pixels to a pixel can't be seen, only paid for. */
const sharpest = 3;

/** How many pixels a canvas has for each pixel of the page. */
export const pixelRatio = (): number => Math.min(window.devicePixelRatio, sharpest);
