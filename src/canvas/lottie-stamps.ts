import { inflated, type Rect } from "./geometry";
import type { Draw } from "./lottie-shapes";

/** How many pixels there are for each unit of a file. */
const sharpness = 2;
/** In pixels. Only soft light is larger, and may be coarser. */
const largest = 256;
const sheetWidth = 1024;
/** Around each, in units: edges stay smooth when it turns, and none shows its neighbour. */
const margin = 1;

interface Stamp {
  readonly draw: Draw;
  readonly area: Rect;
  /** On the sheet. Where that is turns out when all are there. */
  place: Rect;
}

/**
 * What an animation moves only as a whole, drawn once on a common sheet. Graphics chips stamp a hundred pictures in the
 * time that a few outlines take them.
 */
export class LottieStamps {
  private readonly sheet = document.createElement("canvas");
  private readonly stamps: Stamp[] = [];

  /** Answers how to draw it from now on. */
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

  /** `breathe` is awaited between two stamps. */
  async print(breathe: () => Promise<void>): Promise<void> {
    const { sheet } = this;
    sheet.width = sheetWidth;
    sheet.height = this.arrange();
    const canvas = sheet.getContext("2d") as CanvasRenderingContext2D;
    for (const { draw, area, place } of this.stamps) {
      const [x, y] = [place.width / area.width, place.height / area.height];
      canvas.setTransform(x, 0, 0, y, place.left - x * area.left, place.top - y * area.top);
      draw(canvas, 0, 1);
      await breathe();
    }
    // A phone that has slept may have lost it.
    sheet.addEventListener("contextrestored", () => void this.print(breathe), { once: true });
  }

  /** In rows, the highest first. Answers how high they all are. */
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
