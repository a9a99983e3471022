import { inflated, type Rect } from "./geometry";
import type { Draw } from "./lottie-shapes";

/** How many pixels there are per unit of a file. */
const sharpness = 2;
/** In pixels. Only soft lights are larger, and they may be less sharp. */
const largest = 256;
const sheetWidth = 1024;
/** The space around each stamp, in units: it keeps edges smooth when the stamp rotates, and neighbours apart. */
const margin = 1;

interface Stamp {
  readonly draw: Draw;
  readonly area: Rect;
  /** On the sheet. The position is set once all stamps are known. */
  place: Rect;
}

/**
 * Parts of an animation that only move as a whole, drawn once on a shared sheet. Graphics chips copy a hundred pictures
 * in the time that a few outlines take.
 */
export class LottieStamps {
  private readonly sheet = document.createElement("canvas");
  private readonly stamps: Stamp[] = [];

  /** Returns the function that draws the part from now on. */
  add(draw: Draw, reach: Rect): Draw {
    const area = inflated(reach, margin);
    const scale = Math.min(sharpness, largest / Math.max(area.width, area.height));
    const size = { width: Math.ceil(area.width * scale), height: Math.ceil(area.height * scale) };
    const stamp: Stamp = { draw, area, place: { left: 0, top: 0, ...size } };
    this.stamps.push(stamp);
    return (canvas, _, opacity) => {
      const { place } = stamp;
      canvas.globalAlpha = opacity;
      canvas.drawImage(
        this.sheet,
        place.left,
        place.top,
        place.width,
        place.height,
        area.left,
        area.top,
        area.width,
        area.height,
      );
    };
  }

  /** `pauseIfLong` is awaited between two stamps. */
  async print(pauseIfLong: () => Promise<void>): Promise<void> {
    const { sheet } = this;
    sheet.width = sheetWidth;
    sheet.height = this.arrange();
    const canvas = sheet.getContext("2d") as CanvasRenderingContext2D;
    for (const { draw, area, place } of this.stamps) {
      const [x, y] = [place.width / area.width, place.height / area.height];
      canvas.setTransform(x, 0, 0, y, place.left - x * area.left, place.top - y * area.top);
      draw(canvas, 0, 1);
      await pauseIfLong();
    }
    // A phone may have lost the sheet while it slept.
    sheet.addEventListener("contextrestored", () => void this.print(pauseIfLong), { once: true });
  }

  /** Arranges the stamps in rows, the highest first. Returns the total height. */
  private arrange(): number {
    let [left, top, bottom] = [0, 0, 0];
    for (const stamp of this.stamps.sort((a, b) => b.place.height - a.place.height)) {
      const { width, height } = stamp.place;
      if (left + width > sheetWidth) [left, top] = [0, bottom];
      stamp.place = { left, top, width, height };
      left += width;
      bottom = Math.max(bottom, top + height);
    }
    return bottom;
  }
}
