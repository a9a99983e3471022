import { inflated, type Rect } from "./geometry";
import type { Draw } from "./lottie-shapes";

/** How many pixels there are for each unit of a file. */
const sharpness = 2;
/** In pixels. Only soft light is larger, and may be coarser. */
const largest = 512;
const sheetWidth = 1024;
/** Around each, in units: edges stay smooth when it turns, and none shows its neighbour. */
const margin = 1;

interface Stamp {
  readonly draw: Draw;
  readonly area: Rect;
  /** On the sheet. */
  readonly place: Rect;
}

/**
 * What an animation moves only as a whole, drawn once on a common sheet. Graphics chips stamp a hundred pictures in the
 * time that a few outlines take them.
 */
export class LottieStamps {
  private readonly sheet = document.createElement("canvas");
  private readonly stamps: Stamp[] = [];
  private next = { left: 0, top: 0 };
  private bottom = 0;

  /** Answers how to draw it from now on. */
  add(draw: Draw, reach: Rect): Draw {
    const area = inflated(reach, margin);
    const scale = Math.min(sharpness, largest / Math.max(area.width, area.height));
    const place = this.reserve(Math.ceil(area.width * scale), Math.ceil(area.height * scale));
    this.stamps.push({ draw, area, place });
    return (canvas, _, opacity) => {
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
    sheet.height = this.bottom;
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

  /** In rows, from left to right. */
  private reserve(width: number, height: number): Rect {
    if (this.next.left + width > sheetWidth) this.next = { left: 0, top: this.bottom };
    const place = { ...this.next, width, height };
    this.next.left += width;
    this.bottom = Math.max(this.bottom, place.top + height);
    return place;
  }
}
